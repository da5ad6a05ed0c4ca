/** What a payment channel is asked for. */
export interface PaymentRequest {
  provider: 'wxpay' | 'alipay'
  /** The order as the service prepared it for the channel (`prepay` of its reply): handed on as it came. */
  orderInfo: unknown
}

/** What the app expects of the phone's payment channels. */
export interface Payment {
  /**
   * Has the person pay. Tells whether they did: one who thinks better of it has not, nor has one of whom the channel
   * doesn't say; the app then asks the service. Rejected with an `Error` in the phone's words when the channel can't be
   * opened. Until it settles, the page waits: it should do so even when somebody is back from a channel that stays silent.
   */
  pay(request: PaymentRequest): Promise<boolean>
}
