export { api, cm, type RequestOptions } from './apis'
export type { Endpoint } from './endpoints'
export { failed, isDone, orAsGuest, type Refusal, type Reply, type ReplyEnvelope } from './reply'
export { upload, type Uploaded } from './upload'
