import {keepPreviousData, useQuery} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {roughly, weatherApi} from '@/api/weather'
import {MINUTE_MS} from '@/data/durations'
import {type TextKey, useT} from '@/i18n'
import {app} from '@/platform/app'
import {location} from '@/platform/location'
import type {Place} from '@/services/gps/geometry'
import {PermissionManager} from '@/services/permissions'
import {type CockpitWeatherInfo, fromCard, fromNow, type Rain, rainIcon} from './weather'

/**
 * The weather where the vehicle is; where the phone is, while there is no position. Null: not known. Where
 * it isn't `wanted`, nothing is asked.
 */
export function useCockpitWeather(
  position: Place | null,
  demo = false,
  wanted = true,
): CockpitWeatherInfo | null {
  const samples = useSampleWeather(demo)
  const phone = usePhonePlace(wanted && !position && !demo)
  const place = wanted ? (position ?? phone) : null
  const lat = place && roughly(place.lat)
  const lng = place && roughly(place.lng)
  const {data} = useQuery({
    queryKey: ['weather-now', lat, lng],
    queryFn: () => weatherAt(lat as number, lng as number),
    enabled: !!place && !demo,
    staleTime: 5 * MINUTE_MS,
    refetchInterval: 10 * MINUTE_MS,
    // On the road the next square kilometre comes soon, and its sky is much the same.
    placeholderData: keepPreviousData,
  })
  return samples ?? (place && data) ?? null
}

async function weatherAt(lat: number, lng: number): Promise<CockpitWeatherInfo | null> {
  const now = await weatherApi.now(lat, lng).catch(() => null)
  return now ? fromNow(now.data.data) : fromCard((await weatherApi.get(lat, lng)).data.data)
}

/** Where the phone was when the cockpit or the app was last opened, if it may know. */
function usePhonePlace(wanted: boolean): Place | null {
  const [place, setPlace] = useState<Place | null>(null)
  useEffect(() => {
    if (!wanted) return
    let isOver = false
    async function look() {
      const {granted} = await PermissionManager.getLocationForegroundStatus()
      if (!granted) return
      const {latitude: lat, longitude: lng} = (await location.current()).coords
      if (!isOver) setPlace({lat, lng})
    }
    const update = () => look().catch(() => {})
    update()
    const off = app.onState(state => state === 'active' && update())
    return () => {
      isOver = true
      off()
    }
  }, [wanted])
  return place
}

type Sample = {labelKey: TextKey; temp: number; rain: Rain | null}

const rain = (level: Rain['level'], thunder = false): Rain => ({level, thunder})

const SAMPLES: readonly Sample[] = [
  {labelKey: 'weather.demo_drizzle', temp: 27, rain: rain('drizzle')},
  {labelKey: 'weather.demo_moderate', temp: 26, rain: rain('moderate')},
  {labelKey: 'weather.demo_heavy', temp: 25, rain: rain('heavy')},
  {labelKey: 'weather.demo_thunderstorm', temp: 24, rain: rain('violent', true)},
  {labelKey: 'weather.demo_partly_cloudy', temp: 28, rain: null},
]
const SAMPLE_MS = 15_000

/** Every weather in turn, so that a demo shows them all. */
function useSampleWeather(enabled: boolean): CockpitWeatherInfo | null {
  const t = useT()
  const [turn, setTurn] = useState(0)
  useEffect(() => {
    if (!enabled) return
    const timer = setInterval(() => setTurn(last => (last + 1) % SAMPLES.length), SAMPLE_MS)
    return () => clearInterval(timer)
  }, [enabled])
  const sample = SAMPLES[turn]
  if (!enabled || !sample) return null
  const {labelKey, temp, rain} = sample
  return {temp, icon: rainIcon(rain, 'cloud-sun'), label: t(labelKey), rain}
}
