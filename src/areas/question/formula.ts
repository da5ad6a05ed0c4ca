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

/** Formulas within a running text: $$…$$ and \[…\] stand on a line of their own, $…$ and \(…\) in the line. */
const marked = /\$\$(.+?)\$\$|\\\[(.+?)\\\]|\$(.+?)\$|\\\((.+?)\\\)/gs

/**
 * Writes a text with its formulas into an element. A text without marks is one formula as a whole. Before the
 * renderer is there, and when it can't be loaded, the source stands in its place.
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
  into.replaceChildren()
  const add = (formula: string, displayMode: boolean) => {
    const place = into.appendChild(document.createElement('span'))
    // Source from outside may neither load anything nor bring links or classes.
    renderer!.render(formula, place, { displayMode, throwOnError: false, strict: 'ignore', trust: false })
  }
  let end = 0
  for (const match of source.matchAll(marked)) {
    into.append(source.slice(end, match.index))
    end = match.index + match[0].length
    add(match.slice(1).find(Boolean)!, match[1] !== undefined || match[2] !== undefined)
  }
  if (end) into.append(source.slice(end))
  else add(source, true)
}
