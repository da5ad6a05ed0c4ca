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

/** The look of the page on top, and of the messages and dialogs over it. */
export const lookOnTop = () => lookOf(currentPage()?.style)

watchEffect(() => {
  const look = lookOnTop()
  // Vant needs its class at the document's root, where it defines the colours for all pages.
  document.documentElement.classList.toggle('van-theme-dark', look === looks.dark)
  // The phone colours its status bar by this, and makes its text white at night.
  document.querySelector('meta[name="theme-color"]')?.setAttribute('content', look.navigationBar.background)
})
