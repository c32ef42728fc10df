import {screen} from '@testing-library/react'
import {openScreen, press} from '../../../../../test/screens'
import {ASK_EVERY_TIME} from '../styles'
import {DashboardStylePicker} from './DashboardStylePicker'

const heard = jest.fn()
type Given = {selectedId?: string; gpsOnly?: boolean}
const Picker = ({route}: {route: {params?: Given}}) => (
  <DashboardStylePicker
    visible
    selectedId="analog"
    vehicleName=""
    onSelect={id => heard(id)}
    onClose={() => heard('closed')}
    {...route.params}
  />
)
const open = (given?: Given) => openScreen({Picker}, 'Picker', given)

beforeEach(() => heard.mockClear())

it('lets a look that needs a car be seen without one, but not chosen', async () => {
  await open({gpsOnly: true})
  await press(/^HUD đường đua, Cần OBD2/)
  expect(screen.queryByRole('button', {name: 'Dùng kiểu này'})).toBeNull()
  await press('Quay lại')
  await press('Cánh quạt')
  await press('Dùng kiểu này')
  expect(heard.mock.calls).toEqual([['fan'], ['closed']])
})

it('never offers the hidden look, nor to ask each time when it already does', async () => {
  await open({selectedId: ASK_EVERY_TIME})
  expect(screen.queryByText(/Logo đội xe|Luôn hỏi/)).toBeNull()
  await press('Đóng')
  expect(heard.mock.calls).toEqual([['closed']])
})
