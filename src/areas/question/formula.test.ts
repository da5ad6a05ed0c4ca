import { expect, test } from 'vitest'
import { piecesOf } from './formula'

/** The pieces in one line: formulas in brackets, displayed ones in two. */
const read = (source: string) =>
  piecesOf(source)
    .map(piece => {
      if ('text' in piece) return piece.text
      return piece.displayed ? `[[${piece.formula}]]` : `[${piece.formula}]`
    })
    .join('')

test.each([
  [
    'a text without delimiters is one formula',
    String.raw`\dfrac{1}{2}\text{ 滴}`,
    String.raw`[[\dfrac{1}{2}\text{ 滴}]]`,
  ],
  ['delimiters tell formulas from the text', '3.已知$x^2$与\\(y\\)，求', '3.已知[x^2]与[y]，求'],
  ['displayed ones as well', String.raw`$$a$$\[b\]。`, '[[a]][[b]]。'],
  [
    'a line break with a distance opens no formula',
    String.raw`a\\[6pt] b\\(c)`,
    String.raw`[[a\\[6pt] b\\(c)]]`,
  ],
  ['nor does a formula within its text', String.raw`\text{当$x$时}y`, String.raw`[[\text{当$x$时}y]]`],
  ['per cent and ranges keep their signs', '20%~30%乙醇', String.raw`[[20\%{\sim}30\%乙醇]]`],
  ['what is escaped already stays', String.raw`5\%~\text{h}，\$9`, String.raw`[[5\%~\text{h}，\$9]]`],
])('%s', (_, source, pieces) => {
  expect(read(source)).toBe(pieces)
})
