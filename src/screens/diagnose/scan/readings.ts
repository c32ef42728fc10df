import type {SystemReading} from '@/services/obd/troubleCodes/systemHealth'

export const sentenceValue = ({key, value}: SystemReading): number =>
  key === 'rpm' ? Math.round(value) : value

export function formatReading(reading: SystemReading): string {
  const {unit} = reading
  return `${sentenceValue(reading)}${unit === '%' ? ' ' : ''}${unit}`
}
