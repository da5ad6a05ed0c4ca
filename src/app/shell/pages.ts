import type { Component } from 'vue'
import { page, type AreaPages } from '@/ui/areaPages'
import ChangePage from './ChangePage.vue'
import DialogPage from './DialogPage.vue'
import LockPage from './LockPage.vue'
import NetworkErrorPage from './NetworkErrorPage.vue'
import SplashPage from './SplashPage.vue'

/** For pages whose code is loaded with the app itself: they open at once, and without a network. */
const atHand = (component: Component) => page(async () => ({ default: component }))

export const shellPages: AreaPages = {
  'pages/openApp/openApp': atHand(SplashPage),
  'pages/openApp/change': atHand(ChangePage),
  'components/dialog/dialog': atHand(DialogPage),
  'pages/err/err': atHand(NetworkErrorPage),
  'pages2/lockPage/lockPage': atHand(LockPage),
  'pages/message_center/message_center': page(() => import('./MessageCenterPage.vue')),
  'pages1/web_view/web_view': page(() => import('./WebViewPage.vue')),
  'pages1/web_view/commonWbeView': page(() => import('./CommonWebViewPage.vue')),
  'pages3/previewPictures/previewPictures': page(() => import('./PreviewPicturesPage.vue')),
}
