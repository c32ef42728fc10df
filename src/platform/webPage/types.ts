import type {ReactNode, Ref} from 'react'

export type WebPage = {
  /** Runs a function of the page, with values that JSON can write. Does nothing if the page doesn't define it. */
  call(name: string, ...values: unknown[]): void
}

/** A page of our own inside the app; fills its parent. It posts through `window.ReactNativeWebView`. */
export type WebPageProps = {
  ref?: Ref<WebPage>
  /** The page's name for screen readers. */
  label: string
  /** A changed text loads the page anew. */
  html: string
  /** The address under which the page runs. Servers that it loads from see it. */
  baseUrl: string
  /** Called when the page's scripts have run. From now on it takes calls. */
  onLoad?(): void
  onMessage?(text: string): void
  /** Shown until the page has loaded. */
  loading?: ReactNode
}
