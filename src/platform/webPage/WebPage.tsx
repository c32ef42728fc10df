import {useImperativeHandle, useRef} from 'react'
import {WebView} from 'react-native-webview'
import {callText} from './callText'
import type {WebPageProps} from './types'

export function WebPage({ref, label, html, baseUrl, onLoad, onMessage, loading}: WebPageProps) {
  const view = useRef<WebView>(null)
  useImperativeHandle(
    ref,
    () => ({
      call: (name, ...values) => view.current?.injectJavaScript(callText(name, values)),
    }),
    [],
  )
  return (
    <WebView
      ref={view}
      accessibilityLabel={label}
      source={{html, baseUrl}}
      originWhitelist={['*']}
      // Links in the page, as in a map's credits, must not open in its place.
      onShouldStartLoadWithRequest={({url}) => url === baseUrl || url.startsWith('about:')}
      setSupportMultipleWindows={false}
      onLoad={onLoad}
      onMessage={onMessage && (({nativeEvent}) => onMessage(nativeEvent.data))}
      startInLoadingState={loading !== undefined}
      renderLoading={() => <>{loading}</>}
      overScrollMode="never"
      androidLayerType="hardware"
      style={{flex: 1, backgroundColor: 'transparent'}}
    />
  )
}
