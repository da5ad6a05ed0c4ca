import { watchEffect } from 'vue'
import { currentPage, type PageStyle } from '@/phone/pages'
import { store } from '@/store'

const looks = {
  light: {
    pageClass: 'lightPage',
    navigationBar: { text: '#000000', background: '#ffffff' },
    tabBar: { text: '#555555', background: '#ffffff' },
  },
  dark: {
    pageClass: 'darkPage',
    navigationBar: { text: '#ffffff', background: '#1F1F1F' },
    tabBar: { text: '#cacaca', background: '#1F1F1F' },
  },
}

/** The light or the night look, for a page and its bars at once. */
export const lookOf = ({ staysLight }: PageStyle = {}) => looks[staysLight ? 'light' : store.theme]

watchEffect(() => {
  // The kit works its colours out at the document's root, and pages inherit them from there.
  document.documentElement.classList.toggle('van-theme-dark', store.theme === 'dark')
  // The phone colours its status bar by this, and makes its text white at night.
  const { background } = lookOf(currentPage()?.style).navigationBar
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', background)
})
