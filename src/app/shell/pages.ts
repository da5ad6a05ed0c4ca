import SplashPage from './SplashPage.vue'
import { page, type AreaPages } from '@/ui/areaPages'

export const shellPages: AreaPages = {
  // The first page comes with the app itself: there is nothing to wait for.
  'pages/openApp/openApp': page(async () => ({ default: SplashPage })),
  'pages/openApp/change': page(() => import('./ChangePage.vue')),
  'components/dialog/dialog': page(() => import('./DialogPage.vue')),
  'pages/err/err': page(() => import('./NetworkErrorPage.vue')),
  'pages2/lockPage/lockPage': page(() => import('./LockPage.vue')),
  'pages/message_center/message_center': page(() => import('./MessageCenterPage.vue')),
  'pages1/web_view/web_view': page(() => import('./WebViewPage.vue')),
  'pages1/web_view/commonWbeView': page(() => import('./CommonWebViewPage.vue')),
  'pages3/previewPictures/previewPictures': page(() => import('./PreviewPicturesPage.vue')),
}
