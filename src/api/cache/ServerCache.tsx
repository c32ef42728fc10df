import {IsRestoringProvider, QueryClientProvider} from '@tanstack/react-query'
import {type ReactNode, useEffect, useState} from 'react'
import {queryClient} from './queryClient'
import {keepCache, restoreCache} from './storedCache'

/** Gives the screens the server's answers. Nothing is asked before those of the last start are back. */
export function ServerCache({children}: {children: ReactNode}) {
  const [isRestoring, setRestoring] = useState(true)
  useEffect(() => {
    restoreCache().finally(() => setRestoring(false))
  }, [])
  useEffect(() => (isRestoring ? undefined : keepCache()), [isRestoring])
  return (
    <QueryClientProvider client={queryClient}>
      <IsRestoringProvider value={isRestoring}>{children}</IsRestoringProvider>
    </QueryClientProvider>
  )
}
