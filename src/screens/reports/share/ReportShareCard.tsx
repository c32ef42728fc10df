import {Fragment, type Ref} from 'react'
import Svg, {Rect, Text} from 'react-native-svg'
import type {ChartPoint} from '@/components/chart/LineTrendChart'
import {WEB_HOST} from '@/i18n/webHost'

export const PICTURE = {width: 720, height: 900}

const LEFT = 40
const RIGHT = PICTURE.width - LEFT
const ROOM = RIGHT - LEFT

type Props = {
  ref: Ref<Svg>
  vehicleName: string
  periodLabel: string
  totalLabel: string
  totalValue: string
  /** What the bars stand for. */
  monthlyLabel: string
  monthly: readonly ChartPoint[]
  /** Three at most. */
  figures: readonly {label: string; value: string}[]
}

/** The picture that is shared: always dark, whatever the app's theme. */
export function ReportShareCard({ref, monthly, figures, ...words}: Props) {
  const {vehicleName, periodLabel, totalLabel, totalValue, monthlyLabel} = words
  const column = ROOM / 3
  return (
    <Svg ref={ref} {...PICTURE} viewBox={`0 0 ${PICTURE.width} ${PICTURE.height}`}>
      <Rect {...PICTURE} fill="#0f172a" />
      <Words y={64} size={22} weight={700} color="#38bdf8" text="Tarquel" />
      <Words y={150} size={30} weight={700} color="#e2e8f0" text={vehicleName} />
      <Words y={184} size={16} color="#94a3b8" text={periodLabel} />
      <Words y={280} size={52} weight={800} color="#ffffff" text={totalValue} />
      <Words y={312} size={14} color="#94a3b8" text={totalLabel} />
      <Words y={376} size={16} color="#94a3b8" text={monthlyLabel} />
      <Bars monthly={monthly} />
      <Words y={684} size={12} color="#64748b" text={monthly[0]?.label} />
      <Words y={684} size={12} color="#64748b" text={monthly.at(-1)?.label} atEnd />
      {figures.map(({label, value}, index) => {
        const place = {x: LEFT + index * column, room: column - 20}
        return (
          <Fragment key={label}>
            <Words {...place} y={756} size={26} weight={700} color="#e2e8f0" text={value} />
            <Words {...place} y={782} size={16} color="#94a3b8" text={label} />
          </Fragment>
        )
      })}
      <Words y={860} size={14} color="#64748b" text={WEB_HOST} atEnd />
    </Svg>
  )
}

const GAP = 6
const GROUND = 660
const HIGHEST = 260

function Bars({monthly}: Pick<Props, 'monthly'>) {
  const width = (ROOM - GAP * (monthly.length - 1)) / monthly.length
  const most = Math.max(1, ...monthly.map(({value}) => value))
  return monthly.map(({label, value}, index) => {
    const height = value > 0 ? Math.max(4, (value / most) * HIGHEST) : 2
    return (
      <Rect
        key={label}
        x={LEFT + index * (width + GAP)}
        y={GROUND - height}
        width={width}
        height={height}
        rx={3}
        fill="#38bdf8"
      />
    )
  })
}

type WordsProps = {
  x?: number
  y: number
  size: number
  weight?: number
  color: string
  text: string | undefined
  atEnd?: boolean
  /** A longer text gets smaller letters. */
  room?: number
}

function Words({x = LEFT, room = ROOM, text = '', atEnd, ...look}: WordsProps) {
  const {y, size, weight = 400, color} = look
  return (
    <Text
      x={atEnd ? RIGHT : x}
      y={y}
      textAnchor={atEnd ? 'end' : 'start'}
      fontFamily="sans-serif"
      fontSize={Math.min(size, room / emsOf(text))}
      fontWeight={weight}
      fill={color}
    >
      {text}
    </Text>
  )
}

/** About how wide a text is, in its own size: nothing can be measured in a picture. */
const emsOf = (text: string): number =>
  [...text].reduce((ems, letter) => ems + (letter > '\u2e80' ? 1 : 0.6), 0)
