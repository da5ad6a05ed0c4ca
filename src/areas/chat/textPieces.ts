import { siteOf } from '@/utils/settings'

/** A part of a text: plain, or a link. */
export interface Piece {
  text: string
  link?: string
  /** Links to the live web site. */
  isLiveSite?: boolean
  /** Links to a chat with the user of this id. */
  person?: string
}

/** A web address ends at a blank, or at a Chinese character or punctuation mark. */
const address =
  /(?:https?:\/\/|www\.)[^\s\u2014\u2018-\u201d\u2026\u3000-\u303f\u4e00-\u9fff\uff00-\uffef]+/gi

const { host: liveHost } = new URL(siteOf('liveSite'))

/** Cuts a text into plain parts and links. Only one kind becomes links: addresses, else a person, else the live site. */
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
