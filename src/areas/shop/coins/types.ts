export interface CoinWallet {
  balance: string
  /** The packs for sale, in the order in which they are shown. */
  list: CoinPack[]
}

export interface CoinPack {
  /** The product id in the App Store. */
  pack_id: string
  /** The number of coins, which is also the price. */
  money: number | string
}

/** A purchase of coins. */
export interface Recharge {
  order_no: string
  pay_time: string
  amount: number | string
}
