import createPurifier from 'dompurify'

const tags =
  'a b big blockquote br center code col colgroup dd del div dl dt em figcaption figure font h1 h2 h3 h4 h5 h6 hr i ' +
  'img ins li mark ol p pre s section small span strike strong sub sup table tbody td tfoot th thead tr u ul'
const attributes = 'align alt color colspan height href rowspan src start style title valign width'

/** Properties that change how a text looks, and cannot lay it over anything else. */
const harmless =
  /^(color|background-color|text-.+|font-.+|line-height|letter-spacing|vertical-align|white-space|list-style-type|display|(max-)?width|height|(margin|padding)-.+|border-(?!image).+)$/

/** Red, green and blue, each from 0 to 255. Browsers write most colours in this form. */
const channelsOf = (color: string) => (/^rgb\((.+)\)$/.exec(color)?.[1] ?? '').split(',').map(Number)

/** How light a grey is, from 0 to 255; NaN for what has a hue. */
function greyness(color: string): number {
  if (color === 'black' || color === 'windowtext') return 0
  if (color === 'white') return 255
  const [red, green, blue] = channelsOf(color)
  return red === green && green === blue ? red! : NaN
}

/** Editors put black text on white paper into every article. Left out, the article follows the app's look. */
function isPaper(property: string, { color, backgroundColor }: CSSStyleDeclaration): boolean {
  const onPaper = !backgroundColor || greyness(backgroundColor) > 240
  return onPaper && (property === 'background-color' || (property === 'color' && greyness(color) < 128))
}

/** Dark ink, such as blue, would be lost on the page at night: there it is lighter. */
function addNightInk(element: HTMLElement): void {
  const channels = channelsOf(element.style.color)
  const [red = 255, green = 255, blue = 255] = channels
  const isDark = 0.2 * red + 0.7 * green + 0.1 * blue < 100
  if (!isDark || element.closest('[style*="background"]')) return
  const lighter = channels.map(channel => Math.round(channel + (255 - channel) * 0.55))
  element.style.setProperty('--night-ink', `rgb(${lighter.join()})`)
}

const purifier = createPurifier(window)
purifier.addHook('afterSanitizeAttributes', element => {
  if (!element.hasAttribute('style')) return
  const { style } = element as HTMLElement
  for (const property of Array.from(style)) {
    if (!harmless.test(property) || isPaper(property, style)) style.removeProperty(property)
  }
  addNightInk(element as HTMLElement)
})

/** "<" and the name behind it, where what follows could be a tag; or any other "<". */
const opening = /<\/?([a-z][\w:-]*)(?=\s*\/?>|(?:\s+[\w:-]+)+\s*(?:=|\/?>))|<(?![!?])/gi

const isTag = (name: string) =>
  /^(svg|math|.+:.+)$/i.test(name) || !(document.createElement(name) instanceof HTMLUnknownElement)

/** The markup contains texts such as "FEV1<FVC，RV>TLC". A "<" that begins no known tag is shown as a sign. */
const withSigns = (html: string) =>
  html.replace(opening, (begin, name?: string) => (name && isTag(name) ? begin : begin.replace('<', '&lt;')))

/** Whether a text has to be read as markup. */
export const isMarkup = (text: string): boolean => /&#?\w+;/.test(text) || withSigns(text).includes('<')

/** Markup from outside, reduced to what an article needs. Nothing in it can run, load a style or leave its place. */
export function cleanHtml(html: string): string {
  return purifier.sanitize(withSigns(html), {
    ALLOWED_TAGS: tags.split(' '),
    ALLOWED_ATTR: attributes.split(' '),
    ALLOWED_URI_REGEXP: /^(https?:|[^a-z]|[a-z.+-]+(?:[^a-z.+\-:]|$))/i,
  })
}
