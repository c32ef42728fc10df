import {useStore} from 'zustand'
import {RowButton} from '@/components/buttons/RowButton'
import {Text} from '@/components/Text'
import {useT} from '@/i18n'
import type {AdapterInReach} from '@/services/obd/connection/connection'
import {RepairButton} from './RepairButton'
import type {createSetup} from './setup'

type Props = {
  setup: ReturnType<typeof createSetup>
  adapter: AdapterInReach
  note?: string
  /** Another link is being made, or stands. */
  isBusy: boolean
}

/** An adapter in reach. A tap links it; it says itself how that goes. */
export function AdapterRow({setup, adapter, note, isBusy}: Props) {
  const t = useT()
  const {chosenId, failure} = useStore(setup.store)
  const isChosen = adapter.id === chosenId
  return (
    <>
      <RowButton
        icon="car"
        title={adapter.name}
        subtitle={isChosen && isBusy ? t('obd.connecting') : note}
        disabled={isBusy && !isChosen}
        busy={isBusy && isChosen}
        onPress={() => setup.link(adapter)}
      />
      {isChosen && failure && !isBusy && (
        <>
          <Text role="alert" tone="error">
            {failure.message}
          </Text>
          <RepairButton failure={failure} searchAgain={setup.scan} />
        </>
      )}
    </>
  )
}
