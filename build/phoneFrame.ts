import type { Plugin } from 'vite'

/** The page for work at a desk: served beside the app, built for tests, and never part of what phones get. */
export function phoneFrame(): Plugin {
  return {
    name: 'phone-frame',
    config: (_, { mode }) =>
      mode === 'test' ? { build: { rolldownOptions: { input: ['phone.html'] } } } : undefined,
    configureServer(server) {
      server.printUrls = () => {
        const { local: [address] = [], network = [] } = server.resolvedUrls ?? {}
        const lines = [`The app       ${address}`, `In a phone    ${address}phone.html`]
        for (const reachable of network) lines.push(`From others   ${reachable}`)
        server.config.logger.info(`\n  ${lines.join('\n  ')}\n`)
      }
    },
  }
}
