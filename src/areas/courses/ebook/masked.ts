const rgb = /^rgb\(\s*(\d+)\s*,\s*(\d+)\s*,\s*(\d+)\s*\)$/

function hexadecimal(color: string): string {
  const channels = rgb.exec(color)?.slice(1)
  return channels ? `#${channels.map(part => Number(part).toString(16).padStart(2, '0')).join('')}` : color
}

/**
 * A chapter to recite: what is written in `color` gets it as background, too, and turns into bars. On Android every
 * colour written as "rgb(…)" counts as this one.
 */
export function masked(html: string, color: string | undefined, onAndroid: boolean): string {
  if (!color) return html
  const shown = onAndroid ? hexadecimal(color) : color
  const text = onAndroid ? html.replace(/rgb\([^)]*\)/g, () => shown) : html
  return text.replaceAll(shown, () => `${shown};background:${shown}`)
}
