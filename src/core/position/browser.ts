import gcoord from 'gcoord'

export interface Fix { longitude: number; latitude: number; accuracy: number }

/** Where the browser believes to be, in GCJ-02 as maps and records have it; the device itself answers in WGS-84. */
export const browserPosition = () => new Promise<Fix>((found, failed) => {
  if (!navigator.geolocation) return failed(new Error('浏览器不支持定位'))
  navigator.geolocation.getCurrentPosition(({ coords }) => {
    const [longitude, latitude] = gcoord.transform([coords.longitude, coords.latitude], gcoord.WGS84, gcoord.GCJ02)
    found({ longitude, latitude, accuracy: coords.accuracy })
  }, failed, { enableHighAccuracy: true, timeout: 15_000 })
})
