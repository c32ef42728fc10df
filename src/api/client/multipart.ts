import {sharing} from '@/platform/sharing'

export type Upload = {uri: string; type?: string | null; name?: string | null}

type FileField = {field: string; upload: Upload; defaultName: string}

/** Fields without a value are left out, so a form can't clear anything by null. */
export async function multipart(fields: object, file?: FileField): Promise<FormData> {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) {
    if (value === null || value === undefined) continue
    form.append(name, typeof value === 'boolean' ? (value ? '1' : '0') : String(value))
  }
  if (file) {
    const {uri, type, name} = file.upload
    await sharing.appendFile(form, file.field, {
      uri,
      type: type || 'image/jpeg',
      name: name || file.defaultName,
    })
  }
  return form
}
