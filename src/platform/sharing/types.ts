type UploadFile = {uri: string; type: string; name: string}

export type Sharing = {
  appendFile(form: FormData, field: string, file: UploadFile): Promise<void>
}
