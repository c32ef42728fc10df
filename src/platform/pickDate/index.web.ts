import {simulatedPhone} from '../simulated/phone'
import type {PickDate} from './types'

const {operations, system} = simulatedPhone

export const pickDate: PickDate = day =>
  operations.run('pickDate.pickDate', [day], () =>
    system.ask({
      title: 'Choose a day',
      choices: [],
      input: {label: 'Day', type: 'date', value: day},
    }),
  )
