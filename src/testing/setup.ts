import 'virtual:uno.css'
import '@/styles/theme.css'
import { afterEach } from 'vitest'

// Every test file has a world of its own, so that files can run side by side.
const world = `test-${crypto.randomUUID().slice(0, 8)}`
Object.assign(globalThis, { veltradaSettings: { defaultLoginMode: 'manual', backend: `${location.origin}/backend/${world}/` } })

afterEach(() => {
  document.querySelectorAll('[data-test-host]').forEach(host => host.remove())
})
