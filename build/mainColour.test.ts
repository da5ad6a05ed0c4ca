// @vitest-environment node
import { expect, test } from 'vitest'
import { drawn, inMainColour } from './mainColour.ts'

test('drawings follow the colour of the app, with their shades; greys, reds and what is white stay', () => {
  const svg = `<path fill="${drawn}"/><path fill="#DCE6FF"/><path fill="#FF5F5F"/><path fill="#FFFFFF"/>`
  expect(inMainColour(svg, drawn)).toBe(svg)
  const [main, pale, ...others] = inMainColour(svg, '#2db790').match(/#\w+/g)!
  expect([main, ...others]).toEqual(['#2db790', '#FF5F5F', '#FFFFFF'])
  const [red, green, blue] = [1, 3, 5].map(at => parseInt(pale!.slice(at, at + 2), 16)) as [
    number,
    number,
    number,
  ]
  expect(green > blue && blue > red && red > 200).toBe(true)
})
