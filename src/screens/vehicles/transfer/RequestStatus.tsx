import type {TransferStatus} from '@/api/transfers'
import {Tag} from '@/components/labels/Tag'
import {type TextKey, useT} from '@/i18n'

const LOOKS = new Map<unknown, {labelKey: TextKey; color: string}>([
  ['pending', {labelKey: 'transfer.status_pending', color: '#F59E0B'}],
  ['approved', {labelKey: 'transfer.status_approved', color: '#22C55E'}],
  ['denied', {labelKey: 'transfer.status_denied', color: '#EF4444'}],
  ['expired', {labelKey: 'transfer.status_expired', color: '#6B7280'}],
])

/** Nothing for a status that this version doesn't know. */
export function RequestStatus({status}: {status: TransferStatus | undefined}) {
  const t = useT()
  const look = LOOKS.get(status)
  return look ? <Tag label={t(look.labelKey)} color={look.color} /> : null
}
