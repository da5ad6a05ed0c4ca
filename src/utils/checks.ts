/** Eleven digits of a mobile number. */
export const mobilePattern = /^1[3-9]\d{9}$/

export const isPhone = (text: string): boolean => mobilePattern.test(text)
