import { asksSomething } from './overlays'
import { currentPage, goBack } from './pages'

/** What only looks like a button is pressed by keys as real ones are, and Escape closes what is open over a page. */
export function pressByKeys(): void {
  addEventListener('keydown', event => {
    const target = event.target as HTMLElement
    if (event.defaultPrevented || event.isComposing) return
    if (event.key === 'Escape') {
      if (asksSomething() || currentPage()?.popups.size) goBack(1, 'person')
    } else if (event.key === 'Enter' || event.key === ' ') {
      const isReal = target.matches('button, a[href], input, textarea')
      if (isReal || !target.matches('[role="button"], [role="link"], [role="switch"]')) return
      event.preventDefault()
      if (!event.repeat) target.click()
    }
  })
}
