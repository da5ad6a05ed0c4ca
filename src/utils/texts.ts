// What many pages say in the same words.

export const nothingHere = '这里空空如也～'
export const noReply = '网络不稳定，请重试'
