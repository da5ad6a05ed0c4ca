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

/** A formula between delimiters; before them what only looks like one: "\\[6pt]", and "$" within `\text{…}`. */
const delimited = /\\\\|\\\$|\\[a-z]+\{[^{}]*\}|\$\$(.+?)\$\$|\\\[(.+?)\\\]|\$(.+?)\$|\\\((.+?)\\\)/gis

/** In formulas "%" begins a comment and "~" is a space. Question writers mean the signs, as in "20%~30%". */
const withSigns = (source: string) =>
  source.replace(/\\.|%|~(?=\d)/gs, (sign, at: number) => {
    if (sign === '%') return '\\%'
    return sign === '~' && /[\d%]/.test(source.charAt(at - 1)) ? '{\\sim}' : sign
  })

/** A stretch of text, or the source of a formula. */
export type Piece = { text: string } | { formula: string; displayed: boolean }

export const hasFormulas = (text: string): boolean =>
  [...text.matchAll(delimited)].some(([, ...formulas]) => formulas.some(Boolean))

/** Tells text and formulas apart by the delimiters around formulas. A text without any is one displayed formula. */
export function piecesOf(source: string): Piece[] {
  const pieces: Piece[] = []
  let end = 0
  for (const match of source.matchAll(delimited)) {
    const [whole, ...formulas] = match
    const kind = formulas.findIndex(Boolean)
    if (kind < 0) continue
    if (match.index > end) pieces.push({ text: source.slice(end, match.index) })
    pieces.push({ formula: withSigns(formulas[kind]!), displayed: kind < 2 })
    end = match.index + whole.length
  }
  if (!end) return [{ formula: withSigns(source), displayed: true }]
  if (end < source.length) pieces.push({ text: source.slice(end) })
  return pieces
}

/**
 * Writes a text with formulas into an element. Before the renderer is there the element stays as it is, and while it
 * can't be loaded, the source stands in the formulas' place.
 */
export function typeset(source: string, into: HTMLElement, isCurrent: () => boolean): void {
  if (!renderer) {
    void loadRenderer().then(() => {
      if (!isCurrent()) return
      if (renderer) return typeset(source, into, isCurrent)
      into.textContent = source
      setTimeout(() => into.isConnected && isCurrent() && typeset(source, into, isCurrent), 3000)
    })
    return
  }
  into.replaceChildren(
    ...piecesOf(source).map(piece => ('text' in piece ? piece.text : draw(renderer!, piece))),
  )
}

/** Formulas that were set before, by their source: a list shows many of them again and again. */
const drawn = new Map<string, HTMLElement>()

function draw({ render }: Renderer, { formula, displayed }: Exclude<Piece, { text: string }>): Node {
  const key = `${displayed} ${formula}`
  const known = drawn.get(key)
  if (known) return known.cloneNode(true)
  const element = document.createElement('span')
  // Source from outside may neither load anything nor bring links or classes. One with a mistake stands as text.
  render(formula, element, {
    displayMode: displayed,
    throwOnError: false,
    errorColor: 'inherit',
    strict: 'ignore',
    trust: false,
  })
  const mistake = element.querySelector('.katex-error')
  if (mistake) mistake.textContent = formula.replaceAll('\\%', '%').replaceAll('{\\sim}', '~')
  if (drawn.size > 500) drawn.clear()
  drawn.set(key, element)
  return element.cloneNode(true)
}
