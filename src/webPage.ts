import { createApp, type Component } from 'vue'
import { Page, pageKey } from '@/phone/pages/page'
import { dropSecondTaps } from '@/phone/secondTaps'
import '@/app/style.css'
import './webPage.css'

/**
 * Shows a film's web page, one of those in hybrid/ that stand in a frame of the app. They are no part of it, and stay
 * small: a player has in them what it has on a page of the app, and nothing else.
 */
export function showWebPage(component: Component): void {
  const query = Object.fromEntries(new URLSearchParams(location.search))
  const page = new Page('pages1/video_list/video_look', {}, query, () => {})
  page.place(true, true)
  createApp(component).provide(pageKey, page).mount('#app')
  page.setMounted()
  dropSecondTaps()
}
