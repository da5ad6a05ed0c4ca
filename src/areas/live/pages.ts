import { page, type AreaPages } from '@/ui/areaPages'

export const pages: AreaPages = {
  'pages2/liveList/liveList': page(() => import('./list/LiveListPage.vue')),
  'pages2/liveList/backPlay': page(() => import('./ReplayPage.vue')),
  'pages2/liveDetail/liveDetail': page(() => import('./room/LiveRoomPage.vue')),
  'pages2/liveDetail/liveDetail1': page(() => import('./room/OlderRoomPage.vue')),

  'pages1/web_view/about_webview': page(() => import('./site/LiveSitePage.vue')),
}
