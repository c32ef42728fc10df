type UploadFile = {uri: string; type: string; name: string}

export type Sharing = {
  appendFile(form: FormData, field: string, file: UploadFile): Promise<void>
  /** Hands a text to another app of the user's choice. */
  shareText(share: {title: string; text: string}): Promise<void>
}
