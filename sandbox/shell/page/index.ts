import '../../../src/platform/older'
import { createApp } from 'vue'
import { answer } from './answers'
import { connect, store, switches } from './phone'
import Shell from './Shell.vue'

// Found by the client in each web view before its own first script. `store` and `switches` are for tests and scripts.
Object.assign(window, { veltradaShell: { connect: (client: any) => connect(client, answer), store, switches } })
createApp(Shell).mount('#shell')
