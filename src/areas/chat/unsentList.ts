import { shallowRef } from 'vue'
import type { ImMessage, SendOptions } from '@/phone/outside/messaging'
import type { LoginUser } from '@/store/session'
import { userRecord } from '@/store/userRecord'
import { dropFile, keepFile, withKeptFile } from './unsentFiles'

/** A message that hasn't arrived yet, as far as the phone knows. */
export interface Unsent {
  message: ImMessage
  push?: SendOptions['offlinePushInfo']
  /** "calledOff": the person has deleted it, but the others may still have it, or get it. */
  state: 'underWay' | 'failed' | 'calledOff'
}

/** A user's messages that haven't arrived. The phone keeps them with their files, also when the app is killed. */
export function unsentList(userId: LoginUser['id'] | undefined) {
  const record = userRecord<Unsent[]>('unsentTexts', userId, () => [])
  // Whatever was under way when the app ended may have failed.
  const found = record.value.map((one): Unsent => ({
    ...one,
    state: one.state === 'calledOff' ? one.state : 'failed',
  }))
  const all = shallowRef<readonly Unsent[]>(found)
  function set(next: readonly Unsent[]): void {
    all.value = next
    record.change(kept => void kept.splice(0, kept.length, ...next))
  }

  const list = {
    all: all as Readonly<typeof all>,
    find: (ID: string) => all.value.find(({ message }) => message.ID === ID),
    add(one: Unsent): void {
      set([...all.value, one])
      void keepFile(one.message)
    },
    /** Does nothing when the message has been removed. */
    change(ID: string, to: Partial<Unsent>): void {
      set(all.value.map(one => (one.message.ID === ID ? { ...one, ...to } : one)))
    },
    remove(message: ImMessage): void {
      set(all.value.filter(one => one.message.ID !== message.ID))
      dropFile(message)
    },
  }
  for (const { message } of found)
    withKeptFile(message).then(
      whole => list.change(message.ID, { message: whole }),
      () => {}, // the storage fails: sending the message again tells that its file is gone
    )
  return list
}
