import { asksSomething } from './overlays'
import { currentPage, goBack } from './pages'

/** Of a row of tabs, Vant lets the tab key reach only the chosen one. */
const besides: Record<string, 'previousElementSibling' | 'nextElementSibling'> = {
  ArrowLeft: 'previousElementSibling',
  ArrowRight: 'nextElementSibling',
}

/** What only looks like a button is pressed by keys as real ones are, and Escape closes what is open over a page. */
export function pressByKeys(): void {
  addEventListener('keydown', event => {
    const target = event.target as HTMLElement
    if (event.defaultPrevented || event.isComposing) return
    const beside = besides[event.key]
    if (beside && target.matches('[role="tab"]')) {
      const tab = target[beside] as HTMLElement | null
      tab?.focus()
      tab?.click()
    } else if (event.key === 'Escape') {
      if (asksSomething() || currentPage()?.popups.size) goBack(1, 'person')
    } else if (event.key === 'Enter' || event.key === ' ') {
      const isReal = target.matches('button, a[href], input, textarea')
      if (isReal || !target.matches('[role="button"], [role="link"], [role="switch"]')) return
      event.preventDefault()
      if (!event.repeat) target.click()
    }
  })
}
