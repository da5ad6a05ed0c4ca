import { send } from './network'

const startFile = /\/assets\/index-[\w-]+\.js/

/**
 * Whether another build stands at the app's address by now. On a phone that does not keep the whole app, the code of
 * pages that were never opened is gone then.
 */
export async function hasNewerBuild(): Promise<boolean> {
  const reply = await send({ url: '/', headers: { 'Cache-Control': 'no-cache' } }).catch(() => undefined)
  const [file] = startFile.exec((await reply?.text()) ?? '') ?? []
  return Boolean(file) && !document.querySelector(`script[src="${file}"]`)
}
