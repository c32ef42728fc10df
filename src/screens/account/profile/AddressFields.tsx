import type {ProfileFields} from '@/api/account'
import {useCountries, useProvinces, useWards} from '@/api/geo'
import {TextField} from '@/components/form/TextField'
import {useT} from '@/i18n'
import {SelectField} from './SelectField'

/** The address is kept with this name, whatever the language. */
export const VIETNAM = 'Vietnam'

export type Address = Required<
  Record<Extract<keyof ProfileFields, 'quoc_gia' | 'tinh' | 'phuong_xa' | 'dia_chi'>, string>
>

type Props = {address: Address; onChange(part: Partial<Address>): void}

/** In Vietnam province and ward are picked; everywhere else one line holds it all. */
export function AddressFields({address, onChange}: Props) {
  const t = useT()
  const isVietnam = address.quoc_gia === VIETNAM
  const countries = useCountries()
  const options = [...new Set([VIETNAM, ...(countries.data ?? [])])].map(name => ({
    code: name,
    name: name === VIETNAM ? t('edit_profile.country_vietnam') : name,
  }))
  const shown = options.find(({code}) => code === address.quoc_gia)?.name ?? address.quoc_gia
  return (
    <>
      <SelectField
        label={t('edit_profile.country_placeholder')}
        name="quoc_gia"
        value={shown}
        options={options}
        source={countries}
        onSelect={({code}) =>
          onChange(code === VIETNAM ? {quoc_gia: code} : {quoc_gia: code, tinh: '', phuong_xa: ''})
        }
      />
      {isVietnam && <ProvinceAndWard address={address} onChange={onChange} />}
      <TextField
        label={t(isVietnam ? 'edit_profile.address_label_vn' : 'edit_profile.address_label')}
        name="dia_chi"
        placeholder={t(
          isVietnam ? 'edit_profile.address_placeholder' : 'edit_profile.address_placeholder_intl',
        )}
        value={address.dia_chi}
        onChangeText={dia_chi => onChange({dia_chi})}
      />
    </>
  )
}

function ProvinceAndWard({address, onChange}: Props) {
  const t = useT()
  const provinces = useProvinces()
  const province = provinces.data?.find(({name}) => name === address.tinh)?.code
  const wards = useWards(province)
  return (
    <>
      <SelectField
        label={t('edit_profile.province_placeholder')}
        name="tinh"
        value={address.tinh}
        options={provinces.data ?? []}
        source={provinces}
        onSelect={({name}) => onChange({tinh: name, phuong_xa: ''})}
      />
      <SelectField
        label={t('edit_profile.ward_placeholder')}
        name="phuong_xa"
        value={address.phuong_xa}
        options={wards.data ?? []}
        source={wards}
        disabled={!province}
        onSelect={({name}) => onChange({phuong_xa: name})}
      />
    </>
  )
}
