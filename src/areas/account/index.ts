export { deviceIdentity } from './signIn/deviceIdentity'
export { keepMembership } from './profile'
export { loadProfile } from './requests'
export type { AdvertItem, ReadFlags, UserProfile } from './types'
