import type { IncomingMessage, ServerResponse } from 'node:http'
import { readFile } from 'node:fs/promises'
import { join, resolve } from 'node:path'
import { runnerImport, type Connect, type HttpServer, type Plugin, type PreviewServer, type ViteDevServer } from 'vite'

type Sandbox = typeof import('./index.ts')

/** Prints the addresses that lead to the sign-in. Without a mode the client waits for a shell or a host app. */
function printSignIn(server: ViteDevServer | PreviewServer) {
  const print = server.printUrls
  server.printUrls = () => {
    const bare = server.resolvedUrls!
    const [local, network] = [bare.local, bare.network].map(list => list.map(address => `${address}?mode=manual`))
    server.resolvedUrls = { ...bare, local, network }
    print()
    server.resolvedUrls = bare
    server.config.logger.info('\n  登录：账号 county-1（或 town-3 等），密码 road-1234\n')
  }
}

/**
 * Plays what surrounds the client: backend, native shell, host kits and map script.
 * The development server, the tests and the preview of the build use the same one; the built client holds none of it.
 */
export function sandbox(): Plugin {
  const serve = (load: () => Promise<Sandbox>): Connect.NextHandleFunction => async (req, res, next) => {
    try {
      if (!(await (await load()).answer(req, res))) next()
    } catch (fault) {
      next(fault)
    }
  }
  const serveSockets = (server: HttpServer | null, load: () => Promise<Sandbox>) => server?.on('upgrade', (req, connection, head) => {
    load().then(loaded => loaded.upgrade(req, connection, head)).catch(fault => console.error(fault))
  })
  return {
    name: 'sandbox',
    configureServer(server) {
      printSignIn(server)
      const load = () => server.ssrLoadModule('/sandbox/index.ts') as Promise<Sandbox>
      server.middlewares.use(serve(load))
      serveSockets(server.httpServer, load)
    },
    configurePreviewServer(server) {
      printSignIn(server)
      let loaded: Promise<Sandbox> | undefined
      const load = () => (loaded ??= runnerImport<Sandbox>('./sandbox/index.ts').then(r => r.module))
      server.middlewares.use(serve(load))
      serveSockets(server.httpServer, load)
      const dist = resolve(server.config.root, server.config.build.outDir)
      server.middlewares.use(async (req: IncomingMessage, res: ServerResponse, next: Connect.NextFunction) => {
        // Named by their content, so a browser may keep them for good, as every deployment should say.
        if (req.url?.startsWith('/assets/')) {
          const set = res.setHeader.bind(res)
          res.setHeader = (name, value) => set(name, /^cache-control$/i.test(name) ? 'public, max-age=31536000, immutable' : value)
          set('Cache-Control', 'public, max-age=31536000, immutable')
        }
        if (!/^\/(index\.html)?(\?|$)/.test(req.url ?? '')) return next()
        const html = await readFile(join(dist, 'index.html'), 'utf8')
        res.setHeader('Content-Type', 'text/html')
        res.end(html.replace('<head>', `<head><script>${(await load()).firstScript}</script>`))
      })
    },
    transformIndexHtml: {
      order: 'pre',
      async handler(_html, { server }) {
        if (!server) return
        const { firstScript } = await server.ssrLoadModule('/sandbox/index.ts') as Sandbox
        return [{ tag: 'script', children: firstScript, injectTo: 'head-prepend' }]
      },
    },
  }
}
