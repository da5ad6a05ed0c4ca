export { loadProfile } from './requests'
export type { AdvertItem, ReadFlags, UserProfile } from './types'
