import type { ImContent, ImMessage } from '@/phone/outside/messaging'
import type { ChatKind } from './chatKinds'
import { kindOf, shownContent } from './messageKinds'
import { tipsOf, type Tip } from './tips'

/** A message as a chat shows it. */
export interface ChatRow {
  message: ImMessage
  /** What the bubble shows. Without it, the row has only `tips`. */
  content?: ImContent
  /** Shown above the message, in seconds, if some time has passed since the one before. */
  time?: number
  /** Lines in the middle of the chat. */
  tips: Tip[]
}

/** After such a gap, a message has its time above it. */
const datedGapSeconds = 180

const tellsNothing = ({ type, payload }: ImMessage) =>
  (type === 'TIMGroupTipElem' || type === 'GroupSystemNoticePayload') && payload.operationType === 7

/** The rows of a chat, the oldest first. `recalled` are the ids of messages that were recalled after they were loaded. */
export function rowsOf(
  messages: readonly ImMessage[],
  kind: ChatKind,
  recalled: ReadonlySet<string> = new Set(),
): ChatRow[] {
  const isDated = (message: ImMessage, place: number) => {
    if (place) return message.time - messages[place - 1]!.time >= datedGapSeconds
    const next = messages[1]
    return kind.alwaysDated || !next || next.time - message.time >= datedGapSeconds
  }
  const rows = messages.map((message, place): ChatRow => {
    const time = isDated(message, place) && !tellsNothing(message) ? message.time : undefined
    if (message.isRevoked || recalled.has(message.ID)) {
      const text = kind.recalled?.[message.flow]
      return { message, time, tips: text ? [{ text }] : [] }
    }
    const content = shownContent(message)
    if (kindOf(content.type).Bubble || !kind.hasMembers) return { message, time, content, tips: [] }
    return { message, time, tips: message.flow === 'in' ? tipsOf(message) : [] }
  })
  // Leaves out a time that has nothing to show before the next one.
  return rows.map((row, place) => {
    const next = rows[place + 1]
    const isAlone = !row.content && !row.tips.length && (!next || next.time !== undefined)
    return isAlone ? { ...row, time: undefined } : row
  })
}

/** Reuses the row objects that haven't changed, so that only new rows are drawn. */
export function keepSame(before: readonly ChatRow[], rows: readonly ChatRow[]): readonly ChatRow[] {
  const known = new Map(before.map(row => [row.message, row]))
  return rows.map(row => {
    const old = known.get(row.message)
    return old && old.time === row.time && !old.content === !row.content ? old : row
  })
}
