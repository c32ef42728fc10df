import {useEffect, useImperativeHandle, useMemo, useRef, useState} from 'react'
import {View} from 'react-native'
import {useLetterSize} from '../letters'
import {callText} from './callText'
import type {WebPageProps} from './types'

/** What a phone's web view gives a page: a function to post messages, and calls from the app. */
const bridge = `<script>
window.ReactNativeWebView = {postMessage: text => parent.postMessage(text, '*')}
addEventListener('message', ({source, data}) => { if (source === parent) (0, eval)(data) })
</script>`

/** Enlarges texts sized in rem. A phone's web view enlarges all texts by itself. */
const enlargedLetters = (size: number) => `<style>html {font-size: ${100 * size}%}</style>`

/** The page in a sandboxed frame. It can neither read the app nor navigate it. */
export function WebPage({ref, label, html, baseUrl, onLoad, onMessage, loading}: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const [loaded, setLoaded] = useState<string>()
  const letterSize = useLetterSize()
  useImperativeHandle(
    ref,
    () => ({
      call: (name, ...values) =>
        frame.current?.contentWindow?.postMessage(callText(name, values), '*'),
    }),
    [],
  )
  useEffect(() => {
    if (!onMessage) return
    const hear = ({source, data}: MessageEvent) => {
      if (source === frame.current?.contentWindow && typeof data === 'string') onMessage(data)
    }
    window.addEventListener('message', hear)
    return () => window.removeEventListener('message', hear)
  }, [onMessage])
  const page = useMemo(
    () =>
      html.replace(
        /<head>/i,
        () => `<head><base href="${baseUrl}">${bridge}${enlargedLetters(letterSize)}`,
      ),
    [html, baseUrl, letterSize],
  )
  return (
    <View style={{flex: 1}}>
      <iframe
        ref={frame}
        title={label}
        sandbox="allow-scripts"
        srcDoc={page}
        onLoad={() => {
          setLoaded(html)
          onLoad?.()
        }}
        style={{border: 0, width: '100%', height: '100%'}}
      />
      {loaded !== html && loading}
    </View>
  )
}
