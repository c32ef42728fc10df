import {useState} from 'react'
import {createRoot} from 'react-dom/client'
import {View} from 'react-native'
import {SafeAreaProvider} from 'react-native-safe-area-context'
import {Button} from '@/components/buttons/Button'
import LineTrendChart from '@/components/chart/LineTrendChart'
import {PickerModal} from '@/components/choices/PickerModal'
import {MoneyInput} from '@/components/form/MoneyInput'
import {formatVND} from '@/region'

const points = Array.from({length: 365}, (_, day) => ({
  label: `${day + 1}`,
  value: 100 + 40 * Math.sin(day / 20),
}))
const items = Array.from({length: 250}, (_, id) => ({id, name: `Hãng xe ${id + 1}`}))

function Page() {
  const [amount, setAmount] = useState('')
  const [open, setOpen] = useState(false)
  return (
    <SafeAreaProvider>
      <LineTrendChart points={points} color="#D97706" valueFormatter={formatVND} />
      <MoneyInput value={amount} onChangeText={setAmount} />
      <Button label="Open" onPress={() => setOpen(true)} />
      <PickerModal
        visible={open}
        title="Pick"
        items={items}
        onSelect={() => setOpen(false)}
        onClose={() => setOpen(false)}
      />
    </SafeAreaProvider>
  )
}

createRoot(document.body.appendChild(document.createElement('div'))).render(
  <View style={{height: 800}}>
    <Page />
  </View>,
)
