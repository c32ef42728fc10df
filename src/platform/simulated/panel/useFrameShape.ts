import {useEffect, useState} from 'react'
import type {PhoneOnDesk} from './frame'

type Shape = 'upright' | 'onSide' | 'picture'

/** Whether the phone is shown upright, on its side or with the app in picture-in-picture. */
export function useFrameShape(phone: PhoneOnDesk | undefined): Shape {
  const [shape, setShape] = useState<Shape>('upright')
  useEffect(() => {
    if (!phone) return
    const {display, pip} = phone
    const look = () => {
      const {isHeldOnSide, isLocked} = display.settings.getState()
      if (pip.settings.getState().isInPip) setShape('picture')
      else setShape(isHeldOnSide || isLocked ? 'onSide' : 'upright')
    }
    look()
    const offs = [display.settings.subscribe(look), pip.settings.subscribe(look)]
    return () => {
      for (const off of offs) off()
    }
  }, [phone])
  return shape
}
