type Figure = number | string | null | undefined

/** Makes a tag for texts with figures from the service. Where it sends none, `missing` stands in their place. */
export const filledWith =
  (missing: number | string) =>
  (texts: TemplateStringsArray, ...given: Figure[]): string =>
    texts.reduce((text, next, at) => {
      const figure = given[at - 1] ?? ''
      return text + (figure === '' ? missing : figure) + next
    })

/**
 * For what is counted: a figure that is missing is 0.
 *
 *     figures`做题数：${done_num}/${exam_num}`
 */
export const figures = filledWith(0)

/**
 * For amounts, lengths and dates: what isn't known isn't 0.
 *
 *     stated`立减${direct_money}元`
 */
export const stated = filledWith('--')
