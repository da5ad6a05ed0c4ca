import { noReply } from '@/utils/texts'

// Why the service refuses something: the codes that the app tells apart.

export const alreadySignedIn = 2025
/** Its message is for the person, when a group can't be shown. */
export const toldByClient = 2801
/** Only members of the group may do it, or only those who lead it. */
export const notAMember = 10007
export const noSuchGroup = 10010
/** The sender may not speak in the group now. */
export const mutedInGroup = 10017
/** A message is too old to be taken back: in a group, and one to one. */
export const tooLateInGroup = 10031
export const tooLateSingle = 20016
export const notOwnMessage = 20001
export const noSuchMessage = 20012
/** The service has given no code for its reason. It may just be busy. */
export const refused = -1

/** Its code is 0 when there was no answer. Its message is for the person: some services have no words for a refusal. */
export class MessagingFailure extends Error {
  constructor(
    readonly code: number,
    message = '',
  ) {
    super(message || noReply)
  }
}
