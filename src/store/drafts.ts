import { customRef, type Ref } from 'vue'
import { session } from './session'
import { userRecord } from './userRecord'

/**
 * What a person writes at one place. It waits on the phone until it is emptied, which is when it has arrived: until
 * then the page may be closed, the network gone, the battery empty.
 */
export function draft(place: string, userId = session.user?.id): Ref<string> {
  const record = userRecord<Record<string, string>>('drafts', userId, () => ({}))
  return customRef((track, trigger) => ({
    get() {
      track()
      return record.value[place] ?? ''
    },
    set(text) {
      record.change(texts => {
        if (text) texts[place] = text
        else delete texts[place]
      })
      trigger()
    },
  }))
}
