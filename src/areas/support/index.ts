export { default as CustomerV3 } from './CustomerV3.vue'
export { default as CustomPopup } from './CustomPopup.vue'
export { default as Hotline } from './Hotline.vue'
export type { CustomerServiceChannel } from './types'
