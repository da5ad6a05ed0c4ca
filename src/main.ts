import { createApp } from 'vue'
import { launch } from '@/app/launch'
import { look } from '@/app/look'
import { pageFor, tabs } from '@/app/pages'
import { routes } from '@/app/routes'
import { startLifecycle } from '@/phone/lifecycle'
import { reLaunch, startPages } from '@/phone/pages'
import { followBackButton } from '@/phone/pages/history'
import { dropSecondTaps } from '@/phone/secondTaps'
import { fetchBaseUrls } from '@/request/apis'
import { pinia } from '@/store'
import { replaceMissingPictures } from '@/ui/missingPictures'
import App from '@/app/App.vue'
import '@/app/style.css'

void fetchBaseUrls()
startPages({ routes, tabs, pageFor, look, defaultTitle: 'Quillon教育' })
launch()
reLaunch('pages/openApp/openApp')
createApp(App).use(pinia).mount('#app')
followBackButton()
dropSecondTaps()
replaceMissingPictures()
startLifecycle()

if (import.meta.env.MODE !== 'production') void import('@/phone/desk')
