import {LoadingView} from '@/components/LoadingView'
import {Page} from '@/components/Page'

/** Before any screen is there to stand on. */
export const Starting = () => (
  <Page>
    <LoadingView />
  </Page>
)
