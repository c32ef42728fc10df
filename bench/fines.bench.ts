import {PHONE, signIn} from '../e2e/app'
import {inBuiltApp} from './builtApp'

const ROUNDS = 10
const WORDS = 'vuot den do'
const FRAME_MS = 1000 / 60

/** Whether the search over all fines keeps up with the fastest typing. */
export default () =>
  inBuiltApp(async (browser, backend) => {
    const page = await browser.newPage(PHONE)
    await page.goto(`${backend.url}/`)
    await page.getByText('Bỏ qua').click()
    await signIn(page)
    await page.getByRole('button', {name: 'Tra mức phạt'}).click()
    const search = page.getByLabel('Tìm theo hành vi vi phạm')
    // React draws the new results before the input event ends, so its length is what counts.
    await search.evaluate(field => {
      const times: number[] = []
      let start = 0
      addEventListener('input', () => (start = performance.now()), {capture: true})
      addEventListener('input', () => times.push(performance.now() - start))
      Object.assign(field, {times})
    })
    const rounds: number[][] = []
    for (let round = 0; round < ROUNDS; round++) {
      await search.fill('')
      await page.waitForTimeout(300)
      await search.pressSequentially(WORDS, {delay: 50})
      const times = await search.evaluate(field => {
        const {times} = field as unknown as {times: number[]}
        return times.splice(0)
      })
      rounds.push(times.slice(-WORDS.length))
    }
    // The quickest of all rounds for each letter. Other work of the machine can only make it slower.
    const letters = [...WORDS].map((_, letter) =>
      Math.min(...rounds.map(times => times[letter] ?? Number.NaN)),
    )
    const value = Math.max(...letters)
    return [{name: 'slowest letter of a search', value, unit: 'ms', atMost: FRAME_MS}]
  })
