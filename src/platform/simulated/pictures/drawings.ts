/** One line of text in a drawing. The drawings stand in for the camera's pictures. */
type Line = {text: string; x?: number; y: number; size?: number; bold?: boolean}

const FONT = 'font-family="DejaVu Sans, Arial, sans-serif"'

const written = (lines: Line[], colour: string): string =>
  lines
    .map(({text, x = 40, y, size = 24, bold}) => {
      const weight = bold ? ' font-weight="bold"' : ''
      return `<text x="${x}" y="${y}" font-size="${size}"${weight} fill="${colour}" ${FONT}>${text}</text>`
    })
    .join('')

const picture = (width: number, height: number, content: string): string =>
  `data:image/svg+xml;charset=utf-8,${encodeURIComponent(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">${content}</svg>`,
  )}`

export function drawPaper(paper: string, heading: string, texts: string[]): string {
  const height = 150 + texts.length * 48
  const lines = texts.map((text, index) => ({text, y: 140 + index * 48}))
  return picture(
    640,
    height,
    `<rect width="640" height="${height}" fill="#5b4636"/><rect x="18" y="14" width="604" height="${height - 28}" fill="${paper}"/>${written([{text: heading, y: 76, size: 27, bold: true}, ...lines], '#222')}`,
  )
}

/** A car's instruments. The odometer is in the middle, where the camera screen has its frame. */
export function drawInstruments(odometer: string): string {
  const dial = (x: number) =>
    `<circle cx="${x}" cy="225" r="150" fill="#111827" stroke="#94a3b8" stroke-width="6"/><path d="M${x} 225 L${x - 80} 135" stroke="#f97316" stroke-width="8"/>`
  const readings = [
    {text: `ODO ${odometer} km`, x: 282, y: 228, size: 28, bold: true},
    {text: 'TRIP 123.4', x: 282, y: 262, size: 20},
  ]
  return picture(
    800,
    450,
    `<rect width="800" height="450" fill="#05070c"/>${dial(110)}${dial(690)}<rect x="264" y="182" width="272" height="96" rx="8" fill="#0f2a1d"/>${written(readings, '#a7f3d0')}`,
  )
}

export const drawCar = (): string =>
  picture(
    800,
    600,
    '<rect width="800" height="600" fill="#bfdbfe"/><rect y="400" width="800" height="200" fill="#64748b"/><path d="M110 410 Q120 320 220 310 L290 230 Q300 220 320 220 L520 220 Q540 220 550 232 L610 305 Q690 320 700 410 Z" fill="#b91c1c"/><path d="M305 300 L345 245 H420 V300 Z M440 245 H515 L560 300 H440 Z" fill="#e0f2fe"/><g fill="#111827" stroke="#cbd5e1" stroke-width="12"><circle cx="240" cy="415" r="52"/><circle cx="580" cy="415" r="52"/></g>',
  )
