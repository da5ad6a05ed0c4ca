export interface CoinWallet {
  balance: string
  /** What can be bought, in the order it is shown. */
  list: CoinPack[]
}

export interface CoinPack {
  /** The App Store's name of it. */
  pack_id: string
  /** So many coins, and what they cost. */
  money: number | string
}

/** Coins that were bought. */
export interface Recharge {
  order_no: string
  pay_time: string
  amount: number | string
}
