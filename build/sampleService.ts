import { getRequestListener } from '@hono/node-server'
import type { IncomingMessage, ServerResponse } from 'node:http'
import { runnerImport, type Plugin } from 'vite'

type Service = typeof import('../service/index')
const entry = '/service/index.ts'

/** Answers /service/… in the process that serves the app. */
export function sampleService(): Plugin {
  return {
    name: 'sample-service',
    configureServer(server) {
      server.middlewares.use(answerWith(() => server.ssrLoadModule(entry) as Promise<Service>))
    },
    configurePreviewServer(server) {
      const { root, resolve } = server.config
      const loaded = runnerImport<Service>(`.${entry}`, {
        configFile: false,
        root,
        resolve: { alias: resolve.alias },
      })
      server.middlewares.use(answerWith(async () => (await loaded).module))
    },
  }
}

function answerWith(load: () => Promise<Service>) {
  return async (request: IncomingMessage, response: ServerResponse, next: (error?: unknown) => void) => {
    if (!request.url?.startsWith('/service/')) return next()
    try {
      const { app, dropped } = await load()
      const answer = async (asked: Request) => {
        const reply = await app.fetch(asked)
        if (reply === dropped) request.socket.destroy()
        return reply
      }
      await getRequestListener(answer, { overrideGlobalObjects: false })(request, response)
    } catch (error) {
      next(error)
    }
  }
}
