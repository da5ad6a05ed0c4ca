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
  /** Status type of the own messaging account, "" until it is known. */
  imStatus: '' as number | '',
  imSdkReady: false,

  changeTheme(): void {
    store.theme = store.theme === 'light' ? 'dark' : 'light'
    storage.set('theme', store.theme)
  },
})
