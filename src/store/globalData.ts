/** Fields that any page may read and write for as long as the app runs. */
export const globalData = {
  version: '',
  /** While true, the next request without a reply is reported. */
  isShowModel: true,
  isStartDownload: false,
  isNavigateTo: true,
  studyPageCurrent: undefined as number | undefined,
}
