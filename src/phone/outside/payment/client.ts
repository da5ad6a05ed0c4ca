/** What a payment channel is asked for. */
export interface PaymentRequest {
  provider: 'wxpay' | 'alipay'
  /** The order as the service prepared it for the channel (`prepay` of its reply): handed on as it came. */
  orderInfo: unknown
}

/** What the app expects of the phone's payment channels. */
export interface Payment {
  /**
   * Has the person pay. Tells whether they did: somebody who changes their mind has not. `undefined` means that the
   * channel doesn't say. Unless it is true, the app asks the service. Rejected with an `Error` in the phone's words
   * when the channel can't be opened, or takes no money for this order.
   *
   * Until it settles, the page waits. So settle it also when somebody is back (`appLife` tells) from a channel that
   * stays silent. An answer that is met only at the next start isn't needed: the service has heard of it, too.
   *
   * While nobody knows whether an order is paid, another try brings the same one. Its money is taken only once: if the
   * channel says that it is paid already, that is true.
   */
  pay(request: PaymentRequest): Promise<boolean | undefined>
}
