export { api, cm, type RequestOptions } from './apis'
export { failed, orAsGuest, type Refusal, type Reply, type ReplyEnvelope } from './reply'
export { upload, type Uploaded } from './upload'
