import {type} from '../look'

/** What a digit and a mark between digits take of their size, in the widest font that phones come with. */
const DIGIT = 0.7
const MARK = 0.38

/** The most room that a figure takes on one line, in letters of normal size. */
export function figureWidth(figure: string, kind: keyof typeof type): number {
  const marks = figure.match(/[.,\s]/g)?.length ?? 0
  return ((figure.length - marks) * DIGIT + marks * MARK) * type[kind].fontSize
}
