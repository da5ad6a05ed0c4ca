import { siteOf } from '@/utils/settings'

/** Part of a text. What it names can be opened by a tap. */
export interface Piece {
  text: string
  link?: string
  /** The live web site. */
  isLiveSite?: boolean
  /** The id of somebody who can be written to. */
  person?: string
}

/** A web address goes on up to a blank, or to the first Chinese character or sign. */
const address =
  /(?:https?:\/\/|www\.)[^\s\u2014\u2018-\u201d\u2026\u3000-\u303f\u4e00-\u9fff\uff00-\uffef]+/gi

const { host: liveHost } = new URL(siteOf('liveSite'))

/** Cuts a text where it names something. Of each text only the first kind counts: addresses, a person, the live site. */
export function piecesOf(text: string, findsPeople = false): Piece[] {
  if (text.search(address) >= 0)
    return cut(text, address, link => ({ link: /^www/i.test(link) ? `https://${link}` : link }))
  if (findsPeople && text.includes('toid')) {
    const [, after] = text.split('toid=')
    const person = after?.split('投诉类型：')[0]!.split(')')[0]
    return [{ text, person }]
  }
  const site = new RegExp(liveHost.replace(/\W/g, '\\$&'), 'g')
  return cut(text, site, () => ({ isLiveSite: true }))
}

function cut(text: string, named: RegExp, read: (name: string) => Omit<Piece, 'text'>): Piece[] {
  const pieces: Piece[] = []
  let end = 0
  for (const { 0: name, index } of text.matchAll(named)) {
    if (index > end) pieces.push({ text: text.slice(end, index) })
    pieces.push({ text: name, ...read(name) })
    end = index + name.length
  }
  return end < text.length ? [...pieces, { text: text.slice(end) }] : pieces
}
