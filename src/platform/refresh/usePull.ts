import {type RefObject, useEffect, useEffectEvent, useState} from 'react'
import type {View} from 'react-native'

/** Points that the mark has to come; it follows at half the speed. */
const ENOUGH = 64
const SLOWER = 2
/** Points that a tap may slip. */
const SLIP = 8

type Point = Pick<Touch, 'clientX' | 'clientY'>

/** How far a list that stands at its start is being pulled down, by a finger or by the mouse. */
export function usePull(list: RefObject<View | null>, onPulled: () => void): number {
  const [pulled, setPulled] = useState(0)
  const finish = useEffectEvent(onPulled)

  useEffect(() => {
    const box = list.current as unknown as HTMLElement
    let start: Point | undefined
    let way = 0

    function begin(point: Point, touched: EventTarget | null) {
      start = isAtStart(touched as HTMLElement, box) ? point : undefined
    }
    function follow(point: Point, event: Event) {
      if (!start) return
      const across = Math.abs(point.clientX - start.clientX)
      const down = point.clientY - start.clientY
      if (!way) {
        // A swipe sideways stays one, wherever it goes then.
        if (across > Math.max(down, SLIP)) start = undefined
        if (down <= across) return
      }
      // Else the browser would take over the finger, or select what the mouse passes.
      event.preventDefault()
      getSelection()?.empty()
      if (!way && down < SLIP) return
      way = Math.min(Math.max(down / SLOWER, 1), ENOUGH)
      setPulled(way)
    }
    function end() {
      if (way === ENOUGH) finish()
      start = undefined
      way = 0
      setPulled(0)
    }

    const listening = new AbortController()
    const {signal} = listening
    const touch = ({touches: [finger], target}: TouchEvent) => finger && begin(finger, target)
    const drag = (event: TouchEvent) => event.touches[0] && follow(event.touches[0], event)
    box.addEventListener('touchstart', touch, {signal, passive: true})
    box.addEventListener('touchmove', drag, {signal, passive: false})
    box.addEventListener('touchend', end, {signal})
    box.addEventListener('touchcancel', end, {signal})
    box.addEventListener('mousedown', event => !event.button && begin(event, event.target), {
      signal,
    })
    window.addEventListener('mousemove', event => follow(event, event), {signal})
    const release = () => {
      if (way) ignoreClick()
      end()
    }
    window.addEventListener('mouseup', release, {signal})
    return () => listening.abort()
  }, [list])

  return pulled
}

/** Whether nothing from here to the list is scrolled, and dragging doesn't mean something else. */
function isAtStart(touched: HTMLElement, list: HTMLElement): boolean {
  if (touched.closest('input, textarea, [role=slider]')) return false
  for (let box: HTMLElement | null = touched; box && box !== list; box = box.parentElement) {
    if (box.scrollTop > 0) return false
  }
  return true
}

/** What the mouse was pressed on when it began to pull isn't meant to be clicked. */
function ignoreClick() {
  const ignore = (event: Event) => event.stopPropagation()
  window.addEventListener('click', ignore, {capture: true})
  setTimeout(() => window.removeEventListener('click', ignore, {capture: true}))
}
