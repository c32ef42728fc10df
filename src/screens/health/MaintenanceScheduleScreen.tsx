import {usePreventRemove} from '@react-navigation/native'
import type {NativeStackScreenProps} from '@react-navigation/native-stack'
import {useStateFor} from '@/components/useStateFor'
import type {RootRoutes} from '@/navigation/routes'
import {type Model, ModelPicker} from './schedule/ModelPicker'
import {ModelSchedule} from './schedule/ModelSchedule'

type Props = NativeStackScreenProps<RootRoutes, 'MaintenanceSchedule'>

/** The usual maintenance of a model: the one it was opened for, or one that is picked here. */
export default function MaintenanceScheduleScreen({route, navigation}: Props) {
  const {modelId, ...names} = route.params ?? {}
  const [model, choose] = useStateFor<Model | undefined>(route.params, () =>
    modelId ? {id: modelId, ...names} : undefined,
  )
  const pickAnother = () => choose(undefined)

  usePreventRemove(!!model, ({data: {action}}) => {
    pickAnother()
    // Only who goes back wants another model; a notice, say, leads somewhere else.
    if (!['GO_BACK', 'POP'].includes(action.type)) navigation.dispatch(action)
  })

  return model ? (
    <ModelSchedule key={model.id} model={model} onPickAnother={pickAnother} />
  ) : (
    <ModelPicker onChoose={choose} />
  )
}
