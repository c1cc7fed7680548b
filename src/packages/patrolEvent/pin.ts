/** A bridge on the maps of this feature. */
export const BRIDGE_PIN = '/packages/patrolEvent/static/icons/map/icon_bridge_select.png'
