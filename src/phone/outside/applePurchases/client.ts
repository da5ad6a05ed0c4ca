/** A purchase as the App Store tells of it. The service reads it, too, and may look at any of its fields. */
export interface IapTransaction {
  /**
   * What was asked for. `username` tells who has paid, also after a restart. Phones may forget it by then: so keep it
   * beside `transactionIdentifier`.
   */
  payment: { productid: string; username: string; quantity: number }
  /** Proves the purchase to the service. */
  transactionReceipt: string
  /** "1" when it is paid for. */
  transactionState: string
  transactionIdentifier: string
  transactionDate: string
}

/**
 * What the app expects of Apple's purchases. Everything is rejected with an `Error` in the phone's words when it can't
 * be done.
 */
export interface ApplePurchases {
  /** Whether the phone sells in this way. */
  isOffered(): Promise<boolean>
  /** The products of these ids that are on sale. */
  products(ids: readonly string[]): Promise<{ productid: string }[]>
  /**
   * Has the person pay; rejected when they change their mind, and when somebody else still has to allow it: once that
   * is done, it is among the unfinished ones. `username` goes with the transaction.
   */
  purchase(productid: string, username: string): Promise<IapTransaction>
  /**
   * What was paid for stays unfinished, also when the app is killed, until the service has credited it. What still
   * waits for a payment is left out: the app finishes all that isn't paid for.
   */
  unfinished(): Promise<IapTransaction[]>
  finish(transaction: IapTransaction): Promise<void>
}
