import type { App } from 'vue'

/**
 * Vue's warnings while developing, but one: TypeScript has checked what components are given, and that the service has
 * left something out is no mistake.
 */
export function showWarnings({ config }: App): void {
  config.warnHandler = (message, _, trace) => {
    if (!/^Invalid prop: .* got (Undefined|Null) /.test(message))
      console.warn(`[Vue warn]: ${message}\n${trace}`)
  }
}
