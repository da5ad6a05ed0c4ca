/** What a payment channel is asked for. */
export interface PaymentRequest {
  provider: 'wxpay' | 'alipay'
  /** The order as the service prepared it for the channel (`prepay` of its reply): handed on as it came. */
  orderInfo: unknown
}

/** What the app expects of the phone's payment channels. */
export interface Payment {
  /** Has the person pay. Tells whether they did: one who thinks better of it has not. */
  pay(request: PaymentRequest): Promise<boolean>
}
