import {Component, type ReactNode} from 'react'
import {StyleSheet, Text, View} from 'react-native'
import {Touch} from '@/components/Touch'
import {translate} from '@/i18n'
import {persistFatalError} from '@/services/crashLog'

type Props = {children: ReactNode}

/** Stands outside the theme, so its colours are its own. */
export class AppErrorBoundary extends Component<Props, {hasError: boolean}> {
  override state = {hasError: false}

  static getDerivedStateFromError() {
    return {hasError: true}
  }

  override componentDidCatch(error: unknown) {
    persistFatalError(error, true)
  }

  override render() {
    if (!this.state.hasError) return this.props.children
    return (
      <View style={styles.panel}>
        <Text style={styles.message}>{translate('app_error.boundary_message')}</Text>
        <Touch style={styles.button} onPress={() => this.setState({hasError: false})}>
          <Text style={styles.label}>{translate('app_error.retry')}</Text>
        </Touch>
      </View>
    )
  }
}

const styles = StyleSheet.create({
  panel: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
    padding: 32,
    backgroundColor: '#0d1527',
  },
  message: {color: '#ffffff', fontSize: 16, lineHeight: 24, textAlign: 'center'},
  button: {
    paddingHorizontal: 24,
    borderRadius: 12,
    backgroundColor: '#2563eb',
  },
  label: {color: '#ffffff', fontSize: 15, fontWeight: '600'},
})
