import type {ViewStyle} from 'react-native'

/** For what only moves: drawn once, then moved as a picture. Phones do so by themselves, browsers are told. */
export const ownLayer = {willChange: 'transform'} as ViewStyle
