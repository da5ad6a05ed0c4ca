export { default as BackArrow } from './BackArrow.vue'
export { default as PageStack } from './PageStack.vue'
export { usePage, type Page } from './page'
export {
  beforeNavigation,
  currentPage,
  goBack,
  navigateTo,
  openPath,
  pageBeneath,
  pageCount,
  preload,
  redirectTo,
  reLaunch,
  setForeground,
  startPages,
  staysOffline,
  stopPullDownRefresh,
  switchTab,
  tabBar,
} from './stack'
export type { Navigation, PageContent, PageStyle, Query, QueryInput, Register, Route, TabItem } from './types'
