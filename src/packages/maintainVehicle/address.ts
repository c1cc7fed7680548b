import { getLocationAddress, type MapPoint } from '@/core/map/MapUtils'

/** Nothing when the map service doesn't answer, or refuses. */
export async function addressAt({ latitude, longitude }: MapPoint) {
  const answer = await getLocationAddress(latitude, longitude).catch(fault => console.warn('获取地址失败', fault))
  return answer?.regeocode?.formatted_address
}
