import type { Plugin } from 'postcss'
import { colours } from './mainColour.ts'

const mixture =
  /color-mix\(in srgb, (var\(--[\w-]+\)|#[\da-f]{6}) (\d+)%, (transparent|#[\da-f]{6}|#[\da-f]{3})\)/g

/** Works out what `color-mix` says: browsers before 2023 don't know it, and would leave the colour out. */
export function mixedColours(): Plugin {
  return {
    postcssPlugin: 'mixed-colours',
    Declaration(declaration) {
      if (!declaration.value.includes('color-mix')) return
      declaration.value = declaration.value.replace(mixture, (text, name: string, percent: string, other) => {
        const colour = colours[name] ?? name
        return colour.startsWith('#') ? mix(partsOf(colour), Number(percent), other as string) : text
      })
      if (declaration.value.includes('color-mix'))
        throw declaration.error('Only the colours of :root in src/app/style.css can be mixed.')
    },
  }
}

function mix(parts: number[], percent: number, other: string): string {
  if (other === 'transparent') return `rgb(${parts.join(' ')} / ${percent}%)`
  const others = partsOf(other)
  return `rgb(${parts.map((part, at) => Math.round((part * percent + others[at]! * (100 - percent)) / 100)).join(' ')})`
}

/** Red, green and blue. */
function partsOf(hex: string): number[] {
  const digits = hex.length === 4 ? hex.replace(/\w/g, '$&$&') : hex
  return [1, 3, 5].map(at => parseInt(digits.slice(at, at + 2), 16))
}
