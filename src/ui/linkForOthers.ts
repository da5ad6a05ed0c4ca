import { session } from '@/store/session'
import { withoutSecrets } from '@/utils/url'
import { webAddress } from './openTarget'

/** Makes links that people can share: what identifies the signed-in user is removed. */
export function linkForOthers(): (address: string) => URL | undefined {
  const { token, userSig } = session.user ?? {}
  return address => webAddress(withoutSecrets(address, [token, userSig]))
}
