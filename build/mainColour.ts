import { readFileSync } from 'node:fs'

/** The blue that the pictures are drawn in. */
export const drawn = '#5E8BFF'

/** The colours of the app as src/app/style.css defines them, such as "var(--main)" with its hex number. */
const [root] = readFileSync('src/app/style.css', 'utf8').split('}')
export const colours: Readonly<Record<string, string>> = Object.fromEntries(
  [...root!.matchAll(/(--[\w-]+): (#[\da-f]{6});/gi)].map(([, name, hex]) => [`var(${name})`, hex!]),
)

/** A drawing in the app's colour. All shades of its blue follow, its other colours stay. */
export function inMainColour(svg: string, main = colours['var(--main)']!): string {
  if (main.toUpperCase() === drawn) return svg
  const [from, to] = [hslOf(drawn), hslOf(main)]
  return svg.replace(/#[\da-f]{6}\b/gi, colour => {
    const [hue, saturation, light] = hslOf(colour)
    if (Math.abs(hue - from[0]) > 15) return colour
    // Black stays black, white stays white, and the blue itself becomes the app's colour exactly.
    const share = light < from[2] ? light / from[2] : (1 - light) / (1 - from[2])
    return hexOf([
      to[0] + hue - from[0],
      Math.min(1, (saturation * to[1]) / from[1]),
      light < from[2] ? share * to[2] : 1 - share * (1 - to[2]),
    ])
  })
}

type Hsl = [hue: number, saturation: number, light: number]

function hslOf(colour: string): Hsl {
  const [r, g, b] = [1, 3, 5].map(at => parseInt(colour.slice(at, at + 2), 16) / 255) as Hsl
  const [most, least] = [Math.max(r, g, b), Math.min(r, g, b)]
  const [light, range] = [(most + least) / 2, most - least]
  if (!range) return [0, 0, light]
  const sixth = most === r ? (g - b) / range : most === g ? 2 + (b - r) / range : 4 + (r - g) / range
  return [(sixth * 60 + 360) % 360, range / (1 - Math.abs(2 * light - 1)), light]
}

function hexOf([hue, saturation, light]: Hsl): string {
  const part = (offset: number) => {
    const place = (offset + hue / 30 + 12) % 12
    const value =
      light - saturation * Math.min(light, 1 - light) * Math.max(-1, Math.min(place - 3, 9 - place, 1))
    return Math.round(value * 255)
      .toString(16)
      .padStart(2, '0')
  }
  return `#${part(0)}${part(8)}${part(4)}`
}
