import type { Definition, Quality } from './types'

/** The qualities' codes with their names. What was chosen is kept as either, so both are understood. */
const names: Readonly<Record<string, string>> = { FD: '流畅', LD: '标清', SD: '高清', HD: '超清', OD: '原画' }
const codes = Object.fromEntries(Object.entries(names).map(([code, name]) => [name, code]))

export const qualityName = (quality: string) => names[quality] ?? quality
export const qualityCode = (quality: string) => codes[quality] ?? quality

/** Those that have an address. */
export const qualitiesOf = (definitions: readonly Definition[]): Quality[] =>
  definitions
    .map(({ Definition, PlayURL }) => ({ name: Definition, address: PlayURL }))
    .filter(({ address }) => address)
