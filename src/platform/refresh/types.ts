import type {ComponentType, ReactElement} from 'react'
import type {RefreshControlProps} from 'react-native'

/** Wraps the scroll view whose `refreshControl` it is. */
export type PullToRefresh = ComponentType<
  RefreshControlProps & {
    /** Stands above the list where nothing can be pulled. */
    button: ReactElement
  }
>
