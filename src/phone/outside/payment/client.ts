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
   * opened. It has to settle, also when somebody comes back from a channel that stays silent: until then nobody can pay
   * for the same thing again.
   */
  pay(request: PaymentRequest): Promise<boolean>
}
