import {Page} from '@/components/page/Page'
import {LoadingView} from '@/components/states/LoadingView'

/** Shown until the first screen is there. */
export const Starting = () => (
  <Page>
    <LoadingView />
  </Page>
)
