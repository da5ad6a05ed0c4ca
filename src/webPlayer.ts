import { createApp } from 'vue'
import { Page, pageKey } from '@/phone/pages/page'
import WebPlayerPage from '@/areas/video/webPage/WebPlayerPage.vue'
import '@/app/style.css'

/** The web page that plays a lesson within the app's page of lessons. It is no part of the app, and stays small. */
const query = Object.fromEntries(new URLSearchParams(location.search))
const page = new Page('pages1/video_list/video_look', {}, query, () => {})
page.place(true, true)
createApp(WebPlayerPage).provide(pageKey, page).mount('#app')
page.setMounted()
