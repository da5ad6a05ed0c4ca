import { reactive } from 'vue'
import { storage } from '@/phone/storage'

type Theme = 'light' | 'dark'

declare module '@/phone/storage' {
  interface StoredValues {
    theme: Theme
  }
}

/** Shared state for all pages. */
export const store = reactive({
  theme: (storage.get('theme') === 'dark' ? 'dark' : 'light') as Theme,
  /** The messaging connection. 1: connected, 2: lost, "": not connected yet. */
  imStatus: '' as 1 | 2 | '',

  changeTheme(): void {
    store.theme = store.theme === 'light' ? 'dark' : 'light'
    storage.set('theme', store.theme)
  },
})
