/** The app's files that could not be loaded, each with whether a later try has fetched it. */
const lost = new Map<string, boolean>()

addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLLinkElement && target.rel === 'modulepreload') lost.set(target.href, false)
  },
  { capture: true },
)

/** An iPhone remembers that a file did not come, and does not ask for it again by itself. */
export async function fetchLostCode(): Promise<void> {
  const again = async ([file, isThere]: [string, boolean]) => {
    if (isThere) return
    const reply = await fetch(file, { cache: 'reload' }).catch(() => undefined)
    lost.set(file, Boolean(reply?.ok))
  }
  await Promise.all([...lost].map(again))
}

/** Browsers before 2023 don't take such a file before the app starts again, though it is there. */
export const isCodeBack = () => lost.size > 0 && [...lost.values()].every(Boolean)
