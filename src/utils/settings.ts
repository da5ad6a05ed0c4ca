import { parseUrl } from './url'

function list(text: string): string[] {
  return text.split(',').filter(Boolean)
}

/** What differs between deployments; `.env` says what each one means. */
export const settings = {
  apiOrigin: import.meta.env.VITE_API_ORIGIN,
  contractOrigin: import.meta.env.VITE_CONTRACT_ORIGIN,
  baseListUrl: import.meta.env.VITE_BASE_LIST_URL,
  localHosts: list(import.meta.env.VITE_LOCAL_HOSTS),
  webOrigins: list(import.meta.env.VITE_WEB_ORIGINS),
  updateHosts: list(import.meta.env.VITE_UPDATE_HOSTS),
  create: Number(import.meta.env.VITE_CREATE),
  iosStoreUrl: import.meta.env.VITE_IOS_STORE_URL,
  androidStoreUrl: 'market://details?id=vorpex.com.wx',
  hotline: import.meta.env.VITE_HOTLINE,
  rightsHolder: import.meta.env.VITE_RIGHTS_HOLDER,
  registration: import.meta.env.VITE_REGISTRATION,
  contractPhone: import.meta.env.VITE_CONTRACT_PHONE,
  mobileSite: import.meta.env.VITE_MOBILE_SITE,
  mockExamUrl: import.meta.env.VITE_MOCK_EXAM_URL,
  handoutViewer: import.meta.env.VITE_HANDOUT_VIEWER,
  liveSite: import.meta.env.VITE_LIVE_SITE,
  sharePicture: import.meta.env.VITE_SHARE_PICTURE,
  teacherCode: import.meta.env.VITE_TEACHER_CODE,
  complaintPicture: import.meta.env.VITE_COMPLAINT_PICTURE,
}

/** One of the service's web sites. Its setting may give a path below the app's own address. */
export const siteOf = (name: 'mobileSite' | 'mockExamUrl' | 'liveSite' | 'handoutViewer') =>
  new URL(settings[name], location.href).href

/**
 * The address as a URL when it may be trusted with what the app sends: https, a test host on this machine, or the
 * host that the app itself has come from.
 */
export function trustedUrl(address: string): URL | undefined {
  const url = parseUrl(address)
  if (!url) return undefined
  const isOurs = url.host !== '' && url.origin === location.origin
  const isLocal = settings.localHosts.includes(url.hostname)
  return isOurs || isLocal || url.protocol === 'https:' ? url : undefined
}
