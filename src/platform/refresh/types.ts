import type {ComponentType, ReactElement} from 'react'
import type {RefreshControlProps} from 'react-native'

/** The `refreshControl` of a scroll view, around which it is drawn. */
export type PullToRefresh = ComponentType<
  RefreshControlProps & {
    /** Shows above the list in a browser, where it can't be pulled. */
    button: ReactElement
  }
>
