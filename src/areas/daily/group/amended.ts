import { computed, shallowRef } from 'vue'

/** A reply together with what was changed on this page since. A newer reply has these changes in it, and ends them. */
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
