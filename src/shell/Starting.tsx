import {Page} from '@/components/page/Page'
import {LoadingView} from '@/components/states/LoadingView'

/** Before any screen is there to stand on. */
export const Starting = () => (
  <Page>
    <LoadingView />
  </Page>
)
