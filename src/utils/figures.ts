/**
 * A text with figures from the service in it, which may say nothing or `null` for one that is 0:
 *
 *     figures`做题数：${done_num}/${exam_num}`
 */
export function figures(
  texts: TemplateStringsArray,
  ...given: (number | string | null | undefined)[]
): string {
  return texts.reduce((text, next, at) => text + (given[at - 1] ?? 0) + next)
}
