/** In order: later steps work on what earlier ones leave. */
const steps: [pattern: RegExp, replacement: string][] = [
  [/```([\s\S]*?)```/g, '$1'],
  [/`([^`]+)`/g, '$1'],
  [/\*\*([^*]+)\*\*/g, '$1'],
  [/\*([^*]+)\*/g, '$1'],
  [/__([^_]+)__/g, '$1'],
  [/_([^_]+)_/g, '$1'],
  [/\[([^\]]+)\]\([^)]+\)/g, '$1'],
  // Headings and bullets.
  [/^#{1,6}\s+/gm, ''],
  [/^[-*•]\s+/gm, ''],
  [/[*_#`~]/g, ''],
  // A voice reads "đ" and "L" as letters.
  [/(\d[\d.,]*)\s*[đĐ](?=[\s,.;:!?)/]|$)/g, '$1 đồng'],
  [/(\d[\d.,]*)\s*L(?=[\s,.;:!?)]|$)/g, '$1 lít'],
  [/\s{2,}/g, ' '],
]

/** The plain words of a formatted answer, for text-to-speech. */
export const prepareTextForSpeech = (text: string | null | undefined): string =>
  steps
    .reduce((spoken, [pattern, replacement]) => spoken.replace(pattern, replacement), text ?? '')
    .trim()
