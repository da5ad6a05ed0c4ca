/** Files of the app that the network has lost on their way. */
const lost = new Set<string>()

addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLLinkElement && target.rel === 'modulepreload') lost.add(target.href)
  },
  { capture: true },
)

/** An iPhone remembers that a file did not come, and does not ask for it again by itself. */
export async function fetchLostCode(): Promise<void> {
  const again = async (file: string) => {
    const reply = await fetch(file, { cache: 'reload' }).catch(() => undefined)
    if (reply?.ok) lost.delete(file)
  }
  await Promise.all([...lost].map(again))
}
