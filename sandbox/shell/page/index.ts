import { createApp } from 'vue'
import { answer } from './answers'
import { connect } from './phone'
import Shell from './Shell.vue'

// Found by the client in each web view before its own first script.
Object.assign(window, { veltradaShell: { connect: (client: any) => connect(client, answer) } })
createApp(Shell).mount('#shell')
