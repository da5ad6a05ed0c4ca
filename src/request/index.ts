export { addressOf, api, briefly, cm, post, quietly, telling, type RequestOptions } from './apis'
export type { Endpoint } from './endpoints'
export {
  failed,
  isDone,
  isEmptyRecord,
  isNothing,
  noMessagingAccount,
  orAsGuest,
  recordIn,
  refusalIn,
  refusalSaying,
  type Refusal,
  type Reply,
  type ReplyEnvelope,
} from './reply'
export { readEnvelope } from './request'
export { upload, type Uploaded } from './upload'
