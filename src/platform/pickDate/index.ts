import {DateTimePickerAndroid} from '@react-native-community/datetimepicker'
import dayjs from 'dayjs'
import type {PickDate} from './types'

export const pickDate: PickDate = day =>
  new Promise((resolve, reject) => {
    DateTimePickerAndroid.open({
      mode: 'date',
      value: dayjs(day).toDate(),
      onChange: ({type}, date) =>
        resolve(type === 'set' && date ? dayjs(date).format('YYYY-MM-DD') : null),
      onError: reject,
    })
  })
