/** A way to reach customer service. */
export interface CustomerServiceChannel {
  /** 1: `url` is a link for the phone to open, 2: the address of a picture, usually a QR code. */
  url_type: number | string
  url: string
  /** The slot it belongs to; pages that need one certain channel look for it. */
  sort: number | string
}
