import type { Ref } from 'vue'
import { usePage } from '@/phone/pages'

/** The phone's back key closes a popup before it closes the page beneath. */
export function closeOnBack(shown: Ref<boolean>): void {
  usePage().onBackPress(from => {
    const closes = from === 'person' && shown.value
    if (closes) shown.value = false
    return closes
  })
}
