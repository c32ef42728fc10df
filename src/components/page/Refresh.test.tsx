import {fireEvent, render, screen} from '@testing-library/react'
import {FlatList, Text} from 'react-native'
import {Refresh} from './Refresh'

it('refreshes a list by a button where nothing can be pulled', () => {
  const onRefresh = jest.fn()
  const list = (refreshing: boolean) => (
    <FlatList
      data={['row']}
      renderItem={({item}) => <Text>{item}</Text>}
      refreshControl={<Refresh refreshing={refreshing} onRefresh={onRefresh} />}
    />
  )
  const {rerender} = render(list(false))
  expect(screen.getByText('row')).toBeTruthy()
  fireEvent.click(screen.getByRole('button', {name: 'Cập nhật'}))
  rerender(list(true))
  fireEvent.click(screen.getByRole('button', {name: 'Cập nhật'}))
  expect(onRefresh).toHaveBeenCalledTimes(1)
})
