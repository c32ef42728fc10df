/** Ends a subscription. */
export type Off = () => void
