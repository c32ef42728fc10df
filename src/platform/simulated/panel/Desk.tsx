import {useEffect, useRef, useState} from 'react'
import {PHONE_FRAME, PHONE_STARTED, type PhoneOnDesk} from './frame'
import {Panel} from './Panel'
import {deskStyle} from './styles'
import {useFrameShape} from './useFrameShape'

/** The wide window: the phone on the left, its panel on the right. */
export function Desk() {
  const frame = useRef<HTMLIFrameElement>(null)
  const [phone, setPhone] = useState<PhoneOnDesk>()
  const shape = useFrameShape(phone)

  useEffect(() => {
    const adopt = (event: MessageEvent) => {
      const started = event.data === PHONE_STARTED && event.source === frame.current?.contentWindow
      if (started) setPhone(frame.current?.contentWindow?.simulatedPhone)
    }
    window.addEventListener('message', adopt)
    return () => window.removeEventListener('message', adopt)
  }, [])

  return (
    <div className="desk">
      <style>{deskStyle}</style>
      <main className="phone">
        <iframe
          ref={frame}
          className={shape}
          name={PHONE_FRAME}
          title="Tarquel on the simulated phone"
          src={window.location.href}
          allow="autoplay; clipboard-write; fullscreen"
        />
      </main>
      <aside aria-label="Simulated phone">
        <h1>Simulated phone</h1>
        {phone && (
          <Panel phone={phone} restart={() => frame.current?.contentWindow?.location.reload()} />
        )}
      </aside>
    </div>
  )
}
