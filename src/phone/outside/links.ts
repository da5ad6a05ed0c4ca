/**
 * Hands a link to the phone, which knows the app it belongs to: "tel:…" to the telephone, a chat app's address to
 * that app. In a browser a web address opens beside ours.
 */
export function openOutside(link: string): void {
  const target = link.startsWith('http') ? '_blank' : ''
  Object.assign(document.createElement('a'), { href: link, target, rel: 'noreferrer' }).click()
}
