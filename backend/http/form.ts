import type {FastifyRequest} from 'fastify'
import {unreadable} from './refusal'
import {fromText, type Schema} from './schema'

declare module 'fastify' {
  interface FastifyRequest {
    /** The one file that a form may carry. */
    upload?: {field: string; bytes: Buffer}
  }
}

/** Turns a multipart form into the JSON body it stands for, and keeps its file apart. */
export async function readForm(request: FastifyRequest, schema: unknown) {
  const fields: Record<string, unknown> = {}
  try {
    for await (const part of request.parts()) {
      if (part.type === 'field') fields[part.fieldname] = part.value
      else request.upload = {field: part.fieldname, bytes: await part.toBuffer()}
    }
  } catch (error) {
    // Limits have a status; a form that breaks off has none.
    throw error instanceof Error && 'statusCode' in error ? error : unreadable()
  }
  request.body = fromText(fields, (schema ?? {}) as Schema<unknown>)
}
