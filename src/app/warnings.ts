import type { App } from 'vue'

/**
 * Shows Vue's warnings during development, except those for props that are null or undefined: TypeScript checks the
 * props, and fields that the service has left out are no mistake.
 */
export function showWarnings({ config }: App): void {
  config.warnHandler = (message, _, trace) => {
    if (!/^Invalid prop: .* got (Undefined|Null) /.test(message))
      console.warn(`[Vue warn]: ${message}\n${trace}`)
  }
}
