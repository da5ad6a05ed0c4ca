import { onScopeDispose, type Ref } from 'vue'
import { lockOrientation, orientation } from './device'
import { usePage } from './pages'

interface FullScreen {
  readonly on: Readonly<Ref<boolean>>
  /** `turned`: the phone is to lie on its side. */
  enter(turned: boolean): void
  leave(): void
}

/**
 * Lets a page fill the screen: its bar goes, and the browser's own. Turning the phone does the same, and the back key
 * leads out of it. It is the whole app that goes full screen, not the film: otherwise no message would show over it. The
 * film's own style makes it as large as the page.
 */
export function useFullScreen(): FullScreen {
  const page = usePage()
  const on = page.filled
  let held = orientation()

  async function enter(turned: boolean): Promise<void> {
    if (on.value) return
    on.value = true
    page.popups.add(leave)
    // Within a frame the app's window is all there is of the screen. Some phones refuse, and lose nothing by it.
    if (parent === window) await document.documentElement.requestFullscreen?.().catch(() => {})
    if (on.value && turned) lockOrientation('landscape-primary')
  }

  function leave(): void {
    if (!on.value) return
    on.value = false
    page.popups.delete(leave)
    if (document.fullscreenElement) void document.exitFullscreen?.()
    lockOrientation('portrait-primary')
  }

  function follow(): void {
    if (orientation() === held) return
    held = orientation()
    if (held === 'portrait') leave()
    else if (page.onTop) void enter(false)
  }
  const left = () => document.fullscreenElement || leave()

  addEventListener('resize', follow)
  document.addEventListener('fullscreenchange', left)
  page.onCover(leave)
  onScopeDispose(() => {
    leave()
    removeEventListener('resize', follow)
    document.removeEventListener('fullscreenchange', left)
  })
  return { on, enter, leave }
}
