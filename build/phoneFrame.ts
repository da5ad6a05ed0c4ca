import type { Plugin } from 'vite'

/** The page for work at a desk: served beside the app, built for tests, and never part of what phones get. */
export function phoneFrame(): Plugin {
  return {
    name: 'phone-frame',
    config: (_, { mode }) =>
      mode === 'test' ? { build: { rolldownOptions: { input: ['index.html', 'phone.html'] } } } : undefined,
    configureServer(server) {
      server.printUrls = () => {
        const [address] = server.resolvedUrls?.local ?? []
        server.config.logger.info(`\n  The app       ${address}\n  On a phone    ${address}phone.html\n`)
      }
    },
  }
}
