export { Call, Done, get, paged, post, Refuse, type Base } from './endpoint'
export { perWorld, worldOf, type World } from './world'
