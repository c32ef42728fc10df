import {StyleSheet, View} from 'react-native'
import type {Notebook} from '@/api/services'
import type {Vehicle} from '@/api/vehicles'
import {Button} from '@/components/buttons/Button'
import {IconButton} from '@/components/buttons/IconButton'
import {useTone} from '@/components/ink'
import {space} from '@/components/look'
import {useT} from '@/i18n'
import {useRegion} from '@/stores/region'
import {summaryOf} from './summary'
import {share, useNotebookLink} from './useNotebookLink'

type Props = {
  vehicle: Vehicle
  notebook: Notebook
  /** Under which anybody can read the notebook now. */
  link: string | null | undefined
}

/** Sends the notebook, as a few words or with a link that shows all of it. */
export function ShareBar({vehicle, notebook, link}: Props) {
  const t = useT()
  const error = useTone('error')
  const region = useRegion()
  const {isBusy, isCopied, create, copy, revoke} = useNotebookLink(vehicle.id)
  return (
    <View style={styles.bar}>
      <Button
        icon="share-alt"
        label={t(link ? 'dossier.share_with_link' : 'dossier.share_summary_button')}
        onPress={() => share(summaryOf(vehicle, notebook, {link, region, t}))}
        style={styles.half}
      />
      {link ? (
        <View style={[styles.half, styles.link]}>
          <Button
            kind="secondary"
            icon={isCopied ? 'check' : 'copy'}
            label={t(isCopied ? 'dossier.link_copied' : 'dossier.copy_link')}
            onPress={() => copy(link)}
            style={styles.copy}
          />
          <IconButton
            icon="unlink"
            label={t('dossier.revoke_link_btn')}
            color={error}
            onPress={revoke}
          />
        </View>
      ) : (
        !vehicle.is_sold && (
          <Button
            kind="secondary"
            icon="link"
            label={t('dossier.create_public_link')}
            busy={isBusy}
            onPress={create}
            style={styles.half}
          />
        )
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  // Beside each other on a phone that lies on its side, where the notebook has little height.
  bar: {flexDirection: 'row', flexWrap: 'wrap', gap: space.s},
  half: {flexGrow: 1, flexBasis: 300},
  link: {flexDirection: 'row', alignItems: 'center', gap: space.s},
  copy: {flex: 1},
})
