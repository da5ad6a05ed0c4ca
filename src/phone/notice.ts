/** Shows a notice outside the app's pages, if the person allows notices. */
export async function localNotice(title: string, content: string): Promise<void> {
  try {
    const { Notification } = window
    if (Notification && (await Notification.requestPermission()) === 'granted')
      new Notification(title, { body: content })
  } catch {
    // not offered here
  }
}
