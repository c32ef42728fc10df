import type {ComponentType} from 'react'
import type {RefreshControlProps} from 'react-native'

/** The `refreshControl` of a scroll view, around which it is drawn. */
export type PullToRefresh = ComponentType<
  RefreshControlProps & {
    /** What the turning mark means; a phone says it by itself. */
    label: string
  }
>
