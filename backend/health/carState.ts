import {
  asRepaired,
  type CarStatus,
  type CarVerdict,
  codesBehind,
  conditionOfRecords,
  type DriveRecord,
  isUntested,
  judgeCar,
} from '@/data/carVerdict'
import type {DtcInfo} from '@/data/troubleCodes/records'
import {joined, same, type Text, text} from '../http/language'
import {listIn, numberIn, recordIn, textIn} from '../http/uploads'
import {dayText} from '../http/wording'
import {infoOf} from '../obd/codeSeverity'

/** How it stands with a car by all that it has told of itself. */
export type CarState = Pick<CarVerdict, 'status' | 'by' | 'code'> & {
  /** It hasn't told all its codes. */
  isUnread: boolean
  /** Its own tests haven't run since its codes were cleared. */
  isUntested: boolean
  /** The open and the pending ones, else those that outlast a clear; first one that was cleared if that still counts. */
  codes: string[]
  /** What some of them mean depends on it. */
  make: string | null
  /** The codes that forbade driving on and still count, also cleared ones. */
  forbidding: readonly DtcInfo[]
  /** The codes that forbade driving on and of which nobody knows yet whether a logged repair has ended them. */
  repaired: string[]
  /** The codes that the car has had since before a repair: once cleared, they are over. */
  leftBehind?: string[]
  /** The day on which it told that. */
  toldOn?: string
}

/** By the open codes and the records of the last drives, the newest first. */
export function carStateOf(
  open: readonly {code: string; isRepaired?: boolean}[],
  drives: readonly DriveRecord[],
  make: string | null = null,
): CarState {
  // A drive knows only the make that its owner had entered by then.
  const infoIn = (code: string) => infoOf(code, make)
  const infos = open.map(({code, isRepaired}) =>
    isRepaired ? asRepaired(infoIn(code)) : infoIn(code),
  )
  const car = conditionOfRecords(infos, drives, infoIn)
  const verdict = judgeCar({...car, findings: []})
  const {status, by, code} = verdict
  const forbids = ({can_drive}: DtcInfo) => can_drive === 'stop'
  const standing = car.codes.filter(forbids).map(info => info.code)
  return {
    status,
    by,
    code,
    isUnread: !car.hasToldCodes,
    isUntested: isUntested(car.tests),
    codes: [...new Set(codesBehind(verdict, car).map(info => info.code))],
    make,
    forbidding: car.cleared ?? [],
    repaired: car.codes
      .map(info => info.code)
      .filter(told => forbids(infoIn(told)) && !standing.includes(told)),
  }
}

/** Its codes; those that are gone with their meaning, as the advice speaks only of the repair. */
export const codeNames = ({codes, by, forbidding}: CarState): Text =>
  joined(
    codes.map(code => {
      const gone = by === 'cleared' ? forbidding.find(info => info.code === code) : undefined
      const {title_en, title_vi = title_en} = gone ?? {}
      if (!title_en) return same(code)
      return text(
        `${code} (${title_vi ?? title_en})`,
        `${code} (${title_en})`,
        `${code} (${title_en})`,
      )
    }),
  )

const yesOrNo = (value: unknown): boolean | null => (typeof value === 'boolean' ? value : null)

/** Summaries are kept as the phone sent them. */
export function recordOf(summary: Record<string, unknown>): DriveRecord {
  const snapshot = recordIn(summary.dtc_snapshot)
  const listed = (kind: string) =>
    listIn(snapshot?.[kind])
      .map(recordIn)
      .map(item => ({code: textIn(item?.code) ?? '', gone: item?.gone === true}))
      .filter(({code}) => code)
  return {
    has_told_codes: yesOrNo(summary.has_told_codes),
    mil_on: yesOrNo(summary.mil_on),
    readiness_ready_count: numberIn(summary.readiness_ready_count),
    readiness_supported_count: numberIn(summary.readiness_supported_count),
    engine_run_seconds: numberIn(summary.engine_run_seconds),
    driving_seconds: numberIn(summary.driving_seconds),
    dtc_snapshot: {
      confirmed: listed('confirmed'),
      pending: listed('pending'),
      permanent: listed('permanent'),
    },
  }
}

/** The app says it in the same words. */
export const carWords: Record<CarStatus, Text> = {
  critical: text('Cần xử lý', 'Needs attention', '要対応'),
  warn: text('Nên theo dõi', 'Keep an eye on it', '様子見'),
  ok: text('Bình thường', 'Normal', '正常'),
  na: text('Chưa có dữ liệu', 'No data yet', 'データなし'),
}

const isGone = text(
  'Xe không còn báo mã này',
  'The vehicle no longer reports it',
  '現在、このコードは検出されていません',
)

/** A verdict by records may be of long ago. */
export const readOn = ({toldOn, by}: CarState): Text | undefined => {
  if (by === 'cleared') return isGone
  const day = toldOn && dayText(toldOn)
  return day
    ? text(`Đọc từ xe ngày ${day.vi}`, `Read from the car on ${day.en}`, `${day.ja}に車両から取得`)
    : undefined
}

export const lampIsOn = text(
  'Đèn báo lỗi động cơ đang sáng',
  'The check engine light is on',
  'エンジン警告灯が点灯しています',
)
