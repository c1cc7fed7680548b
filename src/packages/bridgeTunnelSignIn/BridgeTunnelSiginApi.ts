/** The sign-in asks for nothing but what bridges and tunnels have in common. */
export { StructureApi as BridgeTunnelSiginApi } from '@/core/structures/StructureApi'
