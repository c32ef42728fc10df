import {useRoute} from '@react-navigation/native'
import {useState} from 'react'
import type {ReportKind} from '@/api/reports'
import type {RootRoutes} from '@/navigation/routes'

type Choice = {
  vehicleId?: number
  kind: ReportKind
  /** Until one is chosen, it is the running one. */
  year?: number
}

/**
 * Which report is shown: what the user last chose, or what a later navigation to the open screen names.
 * It counts also when it names the same vehicle as the navigation before.
 */
export function useReportChoice() {
  const {params} = useRoute() as {params?: RootRoutes['Reports']}
  const [followed, follow] = useState(params)
  const [choice, setChoice] = useState<Choice>({
    vehicleId: params?.vehicleId,
    kind: params?.period ?? 'year',
  })
  const choose = (change: Partial<Choice>) => setChoice({...choice, ...change})
  if (params !== followed) {
    follow(params)
    choose({
      ...(params?.vehicleId && {vehicleId: params.vehicleId}),
      ...(params?.period && params.period !== followed?.period && {kind: params.period}),
    })
  }
  return {...choice, choose, at: params?.at}
}
