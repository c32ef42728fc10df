import {RefreshControl} from 'react-native'
import type {PullToRefresh as Binding} from './types'

export const PullToRefresh: Binding = ({label: _, ...props}) => <RefreshControl {...props} />
