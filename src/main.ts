/*
 * Loads the styles and starts the client in `#app`.
 */
import '@/platform/older'
import 'virtual:uno.css'
import '@/styles/theme.css'
import { startClient } from '@/client'
import { fetchSharedAhead } from '@/fetchShared'

// Sets a watch on the top page; nothing is fetched yet.
fetchSharedAhead()
startClient('#app')
