import { session } from '@/store/session'
import { withoutSecrets } from '@/utils/url'
import { webAddress } from './openTarget'

/** Makes links that people may pass on: they don't say who was signed in as the page opened. */
export function linkForOthers(): (address: string) => URL | undefined {
  const { token, userSig } = session.user ?? {}
  return address => webAddress(withoutSecrets(address, [token, userSig]))
}
