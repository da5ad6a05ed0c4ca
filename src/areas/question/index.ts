export * from './record'
export { useThreeSlots } from './threeSlots'
export type * from './types'
