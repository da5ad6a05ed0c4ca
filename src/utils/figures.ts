/**
 * Fills figures from the service into a text. A figure that is missing or `null` is shown as 0:
 *
 *     figures`做题数：${done_num}/${exam_num}`
 */
export function figures(
  texts: TemplateStringsArray,
  ...given: (number | string | null | undefined)[]
): string {
  return texts.reduce((text, next, at) => text + (given[at - 1] ?? 0) + next)
}
