import {RefreshControl} from 'react-native'
import type {PullToRefresh as Binding} from './types'

export const PullToRefresh: Binding = ({button: _, ...props}) => <RefreshControl {...props} />
