import {useT} from '@/i18n'
import {formatMoney} from '@/region'
import {useRegion} from '@/stores/region'
import {NoteLine} from '../states/NoteLine'
import {type Field, figureOf, money} from './field'
import {paidInOther, type SetAside} from './otherCurrency'

type Props = {
  /** The amount of the form that was converted by nobody. */
  field: Field
  setAside: readonly SetAside[] | undefined
}

/** Says why an amount is gone that was entered in another currency, until there is one again. */
export function SetAsideNote({field, setAside}: Props) {
  const t = useT()
  const {currency} = useRegion()
  const other = paidInOther(setAside, {currency})
  if (!other || field.text) return null
  const [amount] = Object.values(other.amounts).flatMap(
    held => (held.text ? figureOf(held, money, other.region) : held.stored) ?? [],
  )
  return (
    <NoteLine
      warning
      icon="exclamation-triangle"
      text={t('common.amount_set_aside', {
        amount: formatMoney(amount, undefined, other.region),
        currency,
      })}
    />
  )
}
