/**
 * Guards what shows only one thing at a time, such as a question or a search. Only the newest call's reply counts:
 * the promise of an overtaken call never settles, so what follows its `await` does not run.
 */
export function latest<Given extends unknown[], Answer>(
  load: (...given: Given) => Promise<Answer>,
): (...given: Given) => Promise<Answer> {
  let newest = 0
  return (...given) => {
    const call = ++newest
    return new Promise((resolve, reject) => {
      load(...given).then(
        answer => call === newest && resolve(answer),
        error => call === newest && reject(error),
      )
    })
  }
}
