import type { Plugin } from 'vite'

/** Serves phone.html, the app in the frame of a phone. It is also built for tests, but never for phones. */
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
