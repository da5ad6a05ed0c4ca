import { reactive } from 'vue'
import { storage } from '@/phone/storage'

type Theme = 'light' | 'dark'

declare module '@/phone/storage' {
  interface StoredValues {
    theme: Theme
  }
}

/** What every page may watch. */
export const store = reactive({
  theme: (storage.get('theme') === 'dark' ? 'dark' : 'light') as Theme,
  /** Of the own messaging account: 1 while it is connected, 2 when the connection is gone, "" before there was one. */
  imStatus: '' as 1 | 2 | '',

  changeTheme(): void {
    store.theme = store.theme === 'light' ? 'dark' : 'light'
    storage.set('theme', store.theme)
  },
})
