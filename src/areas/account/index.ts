export { deviceIdentity } from './signIn/deviceIdentity'
export { default as SmsCountdown } from './signIn/SmsCountdown.vue'
