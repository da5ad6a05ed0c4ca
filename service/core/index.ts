export { Call, Done, get, paged, post, Refuse, type Base } from './endpoint'
export { perWorld, type World } from './world'
