import {useEffect, useRef, useState} from 'react'
import {maybeOfferStoreReview} from '@/services/storeReview'

const PODIUM = 3
const BURST_MS = 2400
const REVIEW_MS = 2800

/** Whether the user's place on the podium is being celebrated: once for each category and visit. */
export function useCelebration(category: string, rank: number | null | undefined): boolean {
  const celebrated = useRef(new Set<string>())
  const [isOn, setOn] = useState(false)
  useEffect(() => {
    if (!rank || rank > PODIUM || celebrated.current.has(category)) return
    celebrated.current.add(category)
    setOn(true)
    const burst = setTimeout(() => setOn(false), BURST_MS)
    const review = setTimeout(maybeOfferStoreReview, REVIEW_MS)
    return () => {
      clearTimeout(burst)
      clearTimeout(review)
      setOn(false)
    }
  }, [category, rank])
  return isOn
}
