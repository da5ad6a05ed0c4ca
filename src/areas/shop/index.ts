export { default as CoinPayPopup } from './CoinPayPopup.vue'
export { goodsPage } from './goods'
export { default as GoodsCard } from './GoodsCard.vue'
export type { Goods } from './types'
