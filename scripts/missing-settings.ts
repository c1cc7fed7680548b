import type { Plugin, ResolvedConfig } from 'vite'
import { invented } from '../src/invented.ts'

/** Tells at the end of a build what it lacks for a deployment. With the sandbox around it the client works all the same. */
export function missingSettings(): Plugin {
  let config: ResolvedConfig
  return {
    name: 'missing-settings',
    apply: 'build',
    configResolved: (resolved) => { config = resolved },
    closeBundle() {
      const { env, logger } = config
      const left = Object.keys(invented).filter(name => env[name] === undefined)
      if (!env.VITE_MAP_KEY && !env.VITE_MAP_SCRIPT) left.unshift('VITE_MAP_KEY')
      if (!env.VITE_BACKEND) logger.warn('\nVITE_BACKEND is not set: outside of the sandbox nobody can sign in to this client.')
      if (left.length) logger.warn(`\nNot set, so the client has the sandbox's address or a value of its invented county:\n  ${left.join('\n  ')}\nThe README tells their meaning.`)
    },
  }
}
