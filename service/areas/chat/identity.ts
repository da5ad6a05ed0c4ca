/*
 * Signs users in to messaging and tells who they are and whether they are online. A login hands
 * out the messaging ID with a signature, which later calls bring as their token; senderOf gets the
 * ID back from it. Signatures are not stored but computed again and compared.
 */
import { createHash } from 'node:crypto'
import type { ImUserStatus } from '@/phone/outside/messaging'
import { get, post, Refuse, type Call } from '../../core'
import { userOf } from '../account/accounts'
import { chatsOf, profileOf } from './chats'

get('index', 'center/im', call => ({ type: userOf(call).im_account ? 1 : 0 }))

get('index', 'im/check_im', call => ({ account: userOf(call).im_account }))

post('im', 'index/login', call => {
  const { im_account } = userOf(call)
  if (!im_account) throw new Refuse('还未注册IM账户')
  return { info: { id: im_account, sign: signatureFor(im_account) } }
})

/** Proves to the messaging service who somebody is. It stays the same when the service starts again. */
function signatureFor(userID: string): string {
  return `${userID}.${createHash('sha256').update(`sample ${userID}`).digest('hex')}`
}

/**
 * The ID is what stands before the first dot. A missing or altered signature gives undefined.
 */
export function signedBy(signature = ''): string | undefined {
  const [userID = ''] = signature.split('.')
  return signature === signatureFor(userID) ? userID : undefined
}

/** The messaging account that asks. */
export function senderOf(call: Call): string {
  const userID = signedBy(call.token)
  if (!userID) throw new Refuse('userSig is not valid')
  return userID
}

const asked = (call: Call) => call.list('userIDList').map(String)

post('messaging', 'getMyProfile', call => profileOf(call.world, senderOf(call)))
// senderOf is called only for its refusal. Unknown users are left out, so the reply can be shorter
// than the request.
post('messaging', 'getUserProfile', call => {
  senderOf(call)
  return asked(call).flatMap(userID => profileOf(call.world, userID) ?? [])
})
// A user is online, 1, while a phone of theirs is connected.
post('messaging', 'getUserStatus', call => {
  senderOf(call)
  const online = new Set([...chatsOf(call.world).phones].map(({ userID }) => userID))
  return asked(call)
    .filter(userID => profileOf(call.world, userID))
    .map<ImUserStatus>(userID => ({ userID, statusType: online.has(userID) ? 1 : 2 }))
})
