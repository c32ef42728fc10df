import {MINUTE_MS} from '@/data/durations'
import {type Language, type Text, text} from '../http/language'
import {randomFrom} from '../random'

type Level = 'drizzle' | 'light' | 'moderate' | 'heavy' | 'violent'
type Sky = {icon: string; label: Text; rain?: {level: Level; thunder: boolean}}

const clear: Sky = {icon: 'sun', label: text('Trời nắng', 'Sunny', '晴れ')}
const clearNight: Sky = {icon: 'moon', label: text('Trời quang', 'Clear', '晴れ')}
const cloudy: Sky = {icon: 'cloud-sun', label: text('Có mây', 'Partly cloudy', '晴れ時々曇り')}
const cloudyNight: Sky = {...cloudy, icon: 'cloud-moon'}
const rain = (icon: string, label: Text, level: Level, thunder = false): Sky => ({
  icon,
  label,
  rain: {level, thunder},
})
/** Sorted from usual to rare. */
const showers: Sky[] = [
  rain('cloud-rain', text('Mưa nhỏ', 'Light rain', '小雨'), 'light'),
  rain('cloud-sun-rain', text('Mưa phùn', 'Drizzle', '霧雨'), 'drizzle'),
  rain('cloud-showers-heavy', text('Mưa rào', 'Showers', 'にわか雨'), 'moderate'),
  rain('cloud-showers-heavy', text('Mưa to', 'Heavy rain', '大雨'), 'heavy'),
  rain('cloud-bolt', text('Mưa dông', 'Thunderstorm', '雷雨'), 'violent', true),
]

const tones = [
  [50, 'emerald'],
  [100, 'amber'],
  [150, 'orange'],
] as const

/** Made-up weather that suits the season. It is the same for everybody at that place in that hour. */
export function weatherAt([lat, lng]: [number, number], now: Date, language: Language) {
  // Solar time: four minutes for each degree of longitude.
  const local = new Date(now.getTime() + lng * 4 * MINUTE_MS)
  const hour = local.getUTCHours()
  const chance = randomFrom(Math.round(lat * 10) * 7919 + Math.round(lng * 10) + dayAndHour(local))
  const summer = Math.cos(((local.getUTCMonth() - 6) / 6) * Math.PI) * Math.sign(lat || 1)
  const distance = Math.min(90, Math.abs(lat))
  const mean = 31 - distance * 0.35 + summer * distance * 0.28
  const sky = skyAt(hour, summer, chance)
  const warmth = Math.cos(((hour - 14) / 12) * Math.PI) * 4 - (sky.rain ? 2 : 0)
  const value = Math.round(chance.between(sky.rain ? 20 : 45, sky.rain ? 70 : 165))
  return {
    temp: Math.round(mean + warmth),
    condition: {icon: `fa-${sky.icon}`, label: sky.label[language]},
    aqi: {value, tone: tones.find(([most]) => value <= most)?.[1] ?? 'rose'},
    ...(sky.rain && {rain: sky.rain}),
  }
}

const dayAndHour = (local: Date) => Math.floor(local.getTime() / (60 * MINUTE_MS))

/** It rains most in summer, in the afternoon. */
function skyAt(hour: number, summer: number, chance: ReturnType<typeof randomFrom>): Sky {
  const isAfternoon = hour >= 13 && hour < 19
  if (chance.chance(0.12 + (summer > 0 ? 0.12 : 0) + (isAfternoon ? 0.15 : 0))) {
    return chance.pick(showers.slice(0, chance.whole(1, showers.length)))
  }
  const isDay = hour >= 6 && hour < 18
  return chance.chance(0.5) ? (isDay ? clear : clearNight) : isDay ? cloudy : cloudyNight
}
