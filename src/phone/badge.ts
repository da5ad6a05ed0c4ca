/** The number on the app's icon; 0 takes it away. Browsers show it for an app that was installed. */
export function setBadge(count: number): void {
  const shown = count ? navigator.setAppBadge?.(count) : navigator.clearAppBadge?.()
  shown?.catch(() => {})
}
