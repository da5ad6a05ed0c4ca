/** The devices on the desk. Lengths are in px, as the app sees them. */
export const devices = [
  { name: 'iPhone', kind: 'ios', width: 390, height: 844, statusBar: 47, corner: 46 },
  { name: 'Android phone', kind: 'android', width: 412, height: 915, statusBar: 32, corner: 34 },
  { name: 'Android tablet', kind: 'pad', width: 800, height: 1280, statusBar: 28, corner: 24 },
] as const

export type Device = (typeof devices)[number]
