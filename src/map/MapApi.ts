import { useToken } from '@/core/session'
import { settings } from '@/settings'

export const MapApi = {
  /** Where the backend's map proxy is found; ends in "/". */
  getMapBaseURL: () => useToken().baseURL || settings.map.backend,
}
