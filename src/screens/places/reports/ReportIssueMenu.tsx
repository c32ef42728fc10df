import {StyleSheet, View} from 'react-native'
import {LinkButton} from '@/components/buttons/LinkButton'
import type {IconName} from '@/components/icons/Icon'
import {IconBadge} from '@/components/icons/IconBadge'
import {space} from '@/components/look'
import {Text} from '@/components/Text'
import {Touch} from '@/components/Touch'
import {type TextKey, useT} from '@/i18n'
import {AMBER, DarkDialog} from '../DarkDialog'

type Choices = {onSpeedLimit(): void; onStation(): void; onSpeedCamera(): void}

type Props = Choices & {visible: boolean; onClose(): void}

const OPTIONS: {choice: keyof Choices; textKey: TextKey; icon: IconName; color: string}[] = [
  {
    choice: 'onSpeedLimit',
    textKey: 'report_issue.option_speed_limit',
    icon: 'tachometer-alt',
    color: AMBER,
  },
  {
    choice: 'onStation',
    textKey: 'report_issue.option_station',
    icon: 'gas-pump',
    color: '#22C55E',
  },
  {
    choice: 'onSpeedCamera',
    textKey: 'report_issue.option_speed_camera',
    icon: 'camera',
    color: '#EF4444',
  },
]

export function ReportIssueMenu({visible, onClose, ...choices}: Props) {
  const t = useT()
  return (
    <DarkDialog visible={visible} title={t('report_issue.menu_title')} onClose={onClose}>
      <View style={styles.options}>
        {OPTIONS.map(({choice, textKey, icon, color}) => (
          <Touch
            key={choice}
            style={styles.option}
            onPress={() => {
              onClose()
              choices[choice]()
            }}
          >
            <IconBadge icon={icon} color={color} />
            <Text kind="small" centred>
              {t(textKey)}
            </Text>
          </Touch>
        ))}
      </View>
      <LinkButton label={t('common.cancel')} onPress={onClose} />
    </DarkDialog>
  )
}

const styles = StyleSheet.create({
  options: {flexDirection: 'row', gap: space.s},
  option: {
    flex: 1,
    justifyContent: 'flex-start',
    alignItems: 'center',
    gap: space.s,
    paddingVertical: space.s,
  },
})
