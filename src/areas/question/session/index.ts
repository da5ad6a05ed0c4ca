export { useClock, type Clock } from './clock'
export { isToConfirm, rules, type Rule } from './rules'
export { useHandIn, type HandIn } from './useHandIn'
export { useSession, type Keeper, type Resumed, type Session, type SessionParts } from './useSession'
