import {render, screen} from '@testing-library/react'
import {BesideOfficial} from './Comparisons'

it('shows figures from which the difference follows', () => {
  render(<BesideOfficial isPast official={{mine: 1.9, other: 1.85, diff: 2.7}} />)
  for (const figure of ['1,90', '1,85', '+2,7%']) expect(screen.getByText(figure)).toBeTruthy()
})
