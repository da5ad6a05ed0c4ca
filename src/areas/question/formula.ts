import type { KatexOptions } from 'katex'

type Renderer = { render(source: string, into: HTMLElement, options?: KatexOptions): void }

let renderer: Renderer | undefined
let loading: Promise<void> | undefined

/** The renderer is large: it is loaded when the first formula appears. */
function loadRenderer(): Promise<void> {
  loading ??= Promise.all([import('katex'), import('katex/dist/katex.min.css')]).then(
    ([{ default: katex }]) => void (renderer = katex),
    () => void (loading = undefined), // the next formula tries again
  )
  return loading
}

/**
 * Writes a text into an element as one displayed formula. Before the renderer is there the element stays as it is, and
 * when it can't be loaded, the source stands in the formula's place.
 */
export function typeset(source: string, into: HTMLElement, isCurrent: () => boolean): void {
  if (!renderer) {
    void loadRenderer().then(() => {
      if (!isCurrent()) return
      if (renderer) typeset(source, into, isCurrent)
      else into.textContent = source
    })
    return
  }
  // Source from outside may neither load anything nor bring links or classes.
  renderer.render(source, into, { displayMode: true, throwOnError: false, strict: 'ignore', trust: false })
}
