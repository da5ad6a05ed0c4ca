import { modal, toast } from '@/phone/overlays'

const texts = { first: '已经是第一题了', last: '已经是最后一题了' }

/** Tells that the person has arrived at the first or the last question. */
export function tellEnd(end: keyof typeof texts): void {
  void modal({ content: texts[end], showCancel: false, confirmText: '知道了' })
}

/** Tells why there is no way on. */
export const tellStop = (end: keyof typeof texts) => toast(texts[end])
