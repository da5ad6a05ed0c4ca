/** Fields that any page may read and write for as long as the app runs. */
export const globalData = {
  version: '',
  /** False while the service is being told of a fault, and after that has failed: one report at a time. */
  isShowModel: true,
  /** A page has asked for a download, whose quality the person has still to choose. */
  isStartDownload: false,
  /** After that choice the page with the downloads opens. */
  isNavigateTo: true,
  /** The segment that the course tab opens on the next time. */
  studyPageCurrent: undefined as number | undefined,
}
