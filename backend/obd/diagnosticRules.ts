import type {Backend} from '../backend'

/** None of the server's own: the app then keeps to those that it carries. */
export function diagnosticRuleRoutes({api}: Backend) {
  api.get('/diagnostic-rules', () => ({data: {rules: []}}))
}
