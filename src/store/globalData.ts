import { device } from '@/phone/device'

/** Fields that any page may read and write for as long as the app runs. */
export const globalData = {
  version: '',
  /** While true, the next request without a reply is reported. */
  isShowModel: true,
  hardwaretype: device.type,
  isAndroid: device.platform === 'android',
  /** The page that was opened last, as its opener wrote it. */
  curPagesUrl: [] as string | [],
  isStartDownload: false,
  isNavigateTo: true,
  studyPageCurrent: undefined as number | undefined,
}
