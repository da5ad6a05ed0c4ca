import { computed, shallowRef } from 'vue'
import {
  messaging,
  newMessageID,
  type ImGroupMember,
  type ImMessage,
  type MessagingFailure,
} from '@/phone/outside/messaging'
import { modal } from '@/phone/overlays'
import { usePage } from '@/phone/pages'
import { session } from '@/store/session'
import { showWork } from '@/ui/atWork'
import { deletedIds, isMarker, markerFor, rememberDeletion, targetOf } from './deletions'
import { useLiveGroup } from './useLiveGroup'

/** Older comments go when more come. A teacher looks further back. */
const most = () => (session.user?.teacher === 1 ? 100 : 20)

const mayDelete = (role: ImGroupMember['role'] | undefined) => role === 'Owner' || role === 'Admin'

/** A lively room is drawn a few times a second, each time with no more new comments than a slow phone can draw. */
const drawEveryMs = 100
const drawnAtOnce = 10

/**
 * A comment that the others may have, though nobody has said so. Whoever leaves the room finds its text there again:
 * sent once more, it must not be heard twice.
 */
let unheard: { comment: string; ID: string } | undefined

/** What is said in a live room, which is the group `room`. People who may not speak now are told `silenced`. */
export function useLiveComments(room: string | undefined, silenced: string) {
  const page = usePage()
  const messages = shallowRef<readonly ImMessage[]>([])
  let gathered: ImMessage[] = []
  let isDrawing = false
  const group = useLiveGroup(receive, room)

  function show(next: readonly ImMessage[]): void {
    const deleted = deletedIds()
    messages.value = next.slice(-most()).filter(({ ID }) => !deleted.has(ID))
  }

  function take(id: string): void {
    if (!messages.value.some(({ ID }) => ID === id)) return
    rememberDeletion(id)
    show(messages.value)
  }

  /** By user: whether they may delete what others say. */
  const powers = new Map<string, boolean>()
  async function mayOrder(userID: string): Promise<boolean> {
    if (!powers.has(userID)) {
      const sender = await group.member(userID).catch(() => undefined)
      if (!sender) return false
      powers.set(userID, mayDelete(sender.role))
    }
    return powers.get(userID)!
  }

  /** Deletions are followed one after the other: for each, the service is asked whether its sender may delete. */
  let orders = Promise.resolve()
  function receive(batch: readonly ImMessage[]): void {
    gathered = [...gathered, ...batch].slice(-most())
    if (!isDrawing) drawLater()
    const markers = batch.filter(isMarker)
    if (markers.length) orders = orders.then(() => obeyFirst(markers))
  }
  function drawLater(): void {
    isDrawing = gathered.length > 0
    if (!isDrawing) return
    page.later(drawEveryMs, () => {
      showGathered(drawnAtOnce)
      drawLater()
    })
  }
  function showGathered(count = gathered.length): void {
    const next = gathered.splice(0, count)
    if (next.length) show([...messages.value, ...next])
  }
  async function obeyFirst(markers: readonly ImMessage[]): Promise<void> {
    for (const marker of markers) {
      if (!(await mayOrder(marker.from))) continue
      showGathered()
      return take(targetOf(marker))
    }
  }

  return {
    ...group,
    messages,
    canDelete: computed(() => mayDelete(group.own.value?.role)),

    /** Answers whether the others have it. */
    async say(text: string): Promise<boolean> {
      if (!room) return false
      const comment = `${messaging.userID} ${room} ${text}`
      const ID = unheard?.comment === comment ? unheard.ID : newMessageID(messaging.userID ?? '')
      unheard = { comment, ID }
      try {
        const sent = await group.say(room, text, ID)
        unheard = undefined
        showGathered()
        show([...messages.value, sent])
        return true
      } catch (failure) {
        group.tellUnsaid(failure as MessagingFailure, silenced)
        return false
      }
    },

    async remove(message: ImMessage): Promise<void> {
      if (!(await modal({ title: '删除', content: '是否删除该条评论' }))) return
      try {
        await showWork(group.say(room!, markerFor(message)))
        take(message.ID)
      } catch (failure) {
        group.tellUnsaid(failure as MessagingFailure, silenced)
      }
    },
  }
}

export type LiveComments = ReturnType<typeof useLiveComments>
