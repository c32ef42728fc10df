import {act, render} from '@testing-library/react'
import {announce} from './announce'
import {LiveRegion} from './LiveRegion'

beforeEach(() => jest.useFakeTimers())
afterEach(() => jest.useRealTimers())

const pass = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms))

/** All that a region says in the next half minute. */
async function heardIn({container}: {container: HTMLElement}): Promise<string[]> {
  const heard: string[] = []
  for (let ms = 0; ms < 30_000; ms += 100) {
    const text = container.textContent
    if (text && text !== heard.at(-1)) heard.push(text)
    await pass(100)
  }
  return heard
}

it('says one thing after the other, danger before all that waits or is being said', async () => {
  const screen = render(<LiveRegion />)
  await pass(1000)
  act(() => {
    for (const text of ['Saved', 'Linked', 'Saved']) announce(text)
    announce('Stop', 'assertive')
    announce('Too hot', 'assertive')
  })
  expect(await heardIn(screen)).toEqual(['Stop', 'Too hot', 'Saved', 'Linked'])
})

it('lets danger cut off a question, and says that again only while it waits for its answer', async () => {
  const screen = render(<LiveRegion />)
  await pass(1000)
  act(() => {
    announce('Whose car is this?', 'assertive')
    const answered = announce('Not saved', 'assertive')
    announce('Too hot', 'danger')
    answered()
  })
  expect(await heardIn(screen)).toEqual(['Too hot', 'Whose car is this?'])
  act(() => {
    const answered = announce('An explanation that nobody needs any more', 'assertive')
    announce('Saved')
    answered()
  })
  expect(await heardIn(screen)).toEqual(['Saved'])
})

it('speaks in the topmost window alone, once that is heard', async () => {
  const screen = render(<LiveRegion />)
  await pass(1000)
  const dialog = render(<LiveRegion />)
  act(() => announce('Not saved'))
  expect([screen, dialog].map(({container}) => container.textContent)).toEqual(['', ''])
  expect(await heardIn(dialog)).toEqual(['Not saved'])
  dialog.unmount()
  act(() => announce('Deleted'))
  expect(await heardIn(screen)).toEqual(['Deleted'])
})
