/** Enter and the space key press what only looks like a button, as they press real ones. */
export function pressByKeys(): void {
  addEventListener('keydown', event => {
    const target = event.target as HTMLElement
    const isPress = event.key === 'Enter' || event.key === ' '
    if (!isPress || target.matches('button, a[href], input, textarea')) return
    if (!target.matches('[role="button"], [role="link"], [role="switch"]')) return
    event.preventDefault()
    if (!event.repeat) target.click()
  })
}
