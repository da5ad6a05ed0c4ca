import { createPinia, defineStore } from 'pinia'
import { ref } from 'vue'
import { storage } from '@/phone/storage'

type Theme = 'light' | 'dark'

declare module '@/phone/storage' {
  interface StoredValues {
    theme: Theme
  }
}

export const pinia = createPinia()

const useStore = defineStore('global', () => {
  const theme = ref<Theme>(storage.get('theme') === 'dark' ? 'dark' : 'light')
  /** Status type of the own messaging account, "" until it is known. */
  const imStatus = ref<number | ''>('')
  const imSdkReady = ref(false)

  function changeTheme(): void {
    const next = theme.value === 'light' ? 'dark' : 'light'
    storage.set('theme', next)
    theme.value = next
  }

  return { theme, imStatus, imSdkReady, changeTheme }
})

/** What every page may watch. */
export const store = useStore(pinia)
