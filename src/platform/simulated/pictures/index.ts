import type {Picture, Pictures} from '../../pictures/types'
import type {Operations} from '../operations'
import type {SimulatedPermissions} from '../permissions'
import type {System} from '../system'
import {type Development, develop} from './develop'
import {fixtures, odometerStills} from './fixtures'

type Parts = {operations: Operations; system: System; permissions: SimulatedPermissions}

export function createPictures({operations, system, permissions}: Parts) {
  /** The text blocks of the pictures, by address. */
  const texts = new Map<string, string[]>()
  let stills = 0

  async function hand(uri: string, blocks: string[], how: Development): Promise<string> {
    const developed = await develop(uri, how, blocks.join('\n'))
    texts.set(developed, blocks)
    return developed
  }

  async function choose(title: string, how: Development): Promise<Picture | null> {
    const offered = fixtures()
    const answer = await system.ask({
      title,
      choices: offered.map(({id, label, uri}) => ({label, value: id, picture: uri})),
      input: {label: 'A picture of your own', type: 'file'},
    })
    if (!answer) return null
    const fixture = offered.find(({id}) => id === answer)
    return {uri: await hand(fixture?.uri ?? answer, fixture?.blocks ?? [], how)}
  }

  return {
    take: how =>
      operations.run('pictures.take', [how], async () => {
        if ((await permissions.decide('camera')) !== 'granted')
          throw new Error('The app may not use the camera')
        return choose('What does the camera see?', how)
      }),
    pick: how => operations.run('pictures.pick', [how], () => choose('Choose a picture', how)),
    reencode: (uri, how) =>
      operations.run('pictures.reencode', [uri, how], () => hand(uri, texts.get(uri) ?? [], how)),
    readText: uri =>
      operations.run('pictures.readText', [uri], () =>
        (texts.get(uri) ?? []).map(text => ({text})),
      ),

    /** What the camera's preview shows now. */
    view: () => stillAt(stills).uri,
    still: (quality: number) =>
      operations.run('pictures.still', [quality], () => {
        const {uri, blocks} = stillAt(stills)
        stills += 1
        return hand(uri, blocks, {quality})
      }),
    /** Starts the preview from its first picture again. */
    rewind(): void {
      stills = 0
    },
  } satisfies Pictures & Record<string, unknown>
}

/** After the last picture the preview stays on it. */
function stillAt(index: number): {uri: string; blocks: string[]} {
  const still = odometerStills[Math.min(index, odometerStills.length - 1)]
  return still ?? {uri: '', blocks: []}
}
