/// <reference types="vite/client" />
/// <reference types="vant" />

interface ImportMetaEnv {
  readonly VITE_API_ORIGIN: string
  readonly VITE_CONTRACT_ORIGIN: string
  readonly VITE_BASE_LIST_URL: string
  readonly VITE_LOCAL_HOSTS: string
  readonly VITE_WEB_ORIGINS: string
  readonly VITE_UPDATE_HOSTS: string
  readonly VITE_CREATE: string
  readonly VITE_IOS_STORE_URL: string
  readonly VITE_HOTLINE: string
  readonly VITE_RIGHTS_HOLDER: string
  readonly VITE_REGISTRATION: string
  readonly VITE_CONTRACT_PHONE: string
  readonly VITE_MOCK_EXAM_URL: string
  readonly VITE_MOBILE_SITE: string
  readonly VITE_HANDOUT_VIEWER: string
  readonly VITE_LIVE_SITE: string
  readonly VITE_SHARE_PICTURE: string
  readonly VITE_TEACHER_CODE: string
  readonly VITE_COMPLAINT_PICTURE: string
}

/** The same without what our films don't have: subtitles, further sound tracks, protected content. */
declare module 'hls.js/light' {
  export { default } from 'hls.js'
}
