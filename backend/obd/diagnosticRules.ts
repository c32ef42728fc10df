import type {Backend} from '../backend'

/** An empty list: the app then uses the rules that it carries. */
export function diagnosticRuleRoutes({api}: Backend) {
  api.get('/diagnostic-rules', () => ({data: {rules: []}}))
}
