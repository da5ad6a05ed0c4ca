import { computed, shallowRef } from 'vue'

/** A reply with what has changed here since it came. When it comes anew, it knows that itself. */
export function amended<Reply extends object>(reply: () => Reply) {
  const changes = shallowRef<{ of: Reply; fields: Partial<Reply> }>()
  const fields = (): Partial<Reply> => (changes.value?.of === reply() ? changes.value.fields : {})
  return {
    current: computed(() => ({ ...reply(), ...fields() })),
    change(more: Partial<Reply>): void {
      changes.value = { of: reply(), fields: { ...fields(), ...more } }
    },
  }
}
