import type { Plugin } from 'postcss'

/**
 * Makes the length unit rpx work: 750rpx span the app's window. `--rpx` holds its size, so that every length follows
 * when the window changes; 750rpx itself is the full width, whatever the size of the unit.
 */
export function rpx(): Plugin {
  return {
    postcssPlugin: 'rpx',
    Declaration(declaration) {
      if (!declaration.value.includes('rpx')) return
      declaration.value = declaration.value.replace(/(-?\d*\.?\d+)rpx/g, (_, length: string) =>
        length === '750' ? '100vw' : `calc(${length} * var(--rpx))`,
      )
    },
  }
}
