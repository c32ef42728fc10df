import {speech} from '@/platform/speech'

const SAMPLES_PER_SECOND = 22_050
const HEADER_BYTES = 44
const PLAYER_KEPT_MS = 800

export const playListenStartCue = () => play(880, 0.12)
export const playListenEndCue = () => play(587, 0.09)

function play(hertz: number, seconds: number): void {
  try {
    const letGo = speech.playClip(beep(hertz, seconds))
    setTimeout(() => {
      try {
        letGo()
      } catch {
        // The player is gone already.
      }
    }, PLAYER_KEPT_MS)
  } catch (error) {
    console.warn('[KivoAgent] A sound cue failed:', error)
  }
}

/** A tone as a WAV file (one channel, 16 bits a sample) in a data address. */
function beep(hertz: number, seconds: number): string {
  const samples = Math.round(SAMPLES_PER_SECOND * seconds)
  const file = new DataView(new ArrayBuffer(HEADER_BYTES + samples * 2))
  const text = (at: number, letters: string) => {
    for (let i = 0; i < letters.length; i += 1) file.setUint8(at + i, letters.charCodeAt(i))
  }

  text(0, 'RIFF')
  file.setUint32(4, file.byteLength - 8, true)
  text(8, 'WAVEfmt ')
  file.setUint32(16, 16, true)
  file.setUint16(20, 1, true)
  file.setUint16(22, 1, true)
  file.setUint32(24, SAMPLES_PER_SECOND, true)
  file.setUint32(28, SAMPLES_PER_SECOND * 2, true)
  file.setUint16(32, 2, true)
  file.setUint16(34, 16, true)
  text(36, 'data')
  file.setUint32(40, samples * 2, true)

  for (let sample = 0; sample < samples; sample += 1) {
    // Swelling and fading keeps the speaker from clicking.
    const loudness = 0.4 * Math.sin((Math.PI * sample) / samples)
    const wave = Math.sin((2 * Math.PI * hertz * sample) / SAMPLES_PER_SECOND)
    file.setInt16(HEADER_BYTES + sample * 2, loudness * wave * 0x7fff, true)
  }
  const bytes = new Uint8Array(file.buffer)
  return `data:audio/wav;base64,${btoa(String.fromCharCode(...bytes))}`
}
