import { HomeApi } from './HomeApi'
import type { WeatherCast, WeatherData } from './MenuNode'

/** The weather of the user's area from today on; nothing when there is none to be had. */
export async function weatherFromToday(): Promise<WeatherData | null> {
  try {
    const { code, data } = await HomeApi.getWeather()
    return code === 200 && data?.weatherData?.casts?.length ? data.weatherData : null
  } catch {
    return null
  }
}

/** "21°-30": the lower before the higher, whichever of day and night has it. */
export const temperatureRange = ({ daytemp, nighttemp }: WeatherCast) =>
  [daytemp, nighttemp].sort((a, b) => Number(a) - Number(b)).join('°-')
