import { createApp } from 'vue'
import { launch } from '@/app/launch'
import { lookOf } from '@/app/look'
import { contentOf, loadAreas, tabs, waiting } from '@/app/pages'
import { routes } from '@/app/routes'
import { showWarnings } from '@/app/warnings'
import { startLifecycle } from '@/phone/lifecycle'
import { isPlayed } from '@/phone/outside/isPlayed'
import { reLaunch, startPages } from '@/phone/pages'
import { followBackButton } from '@/phone/pages/history'
import { pressByKeys } from '@/phone/keyPresses'
import { dropMovedTaps } from '@/phone/movedTaps'
import { dropSecondTaps } from '@/phone/secondTaps'
import { helpTyping } from '@/phone/typing'
import { fetchBaseUrls } from '@/request/apis'
import { replaceMissingPictures } from '@/ui/missingPictures'
import App from '@/app/App.vue'
import '@/app/style.css'

void fetchBaseUrls()
startPages({ routes, tabs, contentOf, waiting, lookOf, defaultTitle: 'Quillon教育' })
launch()
reLaunch('pages/openApp/openApp')
const app = createApp(App)
if (import.meta.env.DEV) showWarnings(app)
app.mount('#app')
requestAnimationFrame(() => void loadAreas().catch(() => {})) // whoever opens a page asks again
followBackButton()
dropMovedTaps()
dropSecondTaps()
pressByKeys()
helpTyping()
replaceMissingPictures()
startLifecycle()

if (isPlayed) void import('@/phone/desk')
