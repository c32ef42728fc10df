import {type Dock, dockedFrom, placeOf} from './dock'

const phone = {width: 360, height: 740}

it.each<[Dock, {x: number; y: number}]>([
  [
    {isDocked: true, side: 'right', y: 444},
    {x: 340, y: 444},
  ],
  [
    {isDocked: true, side: 'left', y: -20},
    {x: -44, y: 60},
  ],
  [
    {isDocked: false, side: 'right', y: 9999},
    {x: 284, y: 616},
  ],
  [
    {isDocked: false, side: 'left', y: 60},
    {x: 12, y: 60},
  ],
])('stands inside the screen: %j', (dock, place) => {
  expect(placeOf(dock, phone)).toEqual(place)
})

it.each([
  [147, 'left'],
  [148, 'right'],
])('let go of at %p it docks on the %s', (x, side) => {
  expect(dockedFrom({x, y: 100}, phone)).toEqual({isDocked: true, side, y: 100})
})
