import {phrase} from './phrases'

/** "À nhầm, 60k" */
export const TAKES_BACK = phrase(
  '^(?:à|ờ|ơ|ủa|ý|khoan|không|oh?|no|nope|oops|sorry|wait|actually|make (?:that|it))\\b|\\b(?:nhầm|lộn|sai(?! số)|ý (?:là|mình|tôi|em)|i mean|i meant|chứ không phải|mới đúng|is (?:right|correct|the right one))\\b|^(?:あ|いや|いえ|ごめん|やっぱり|すみません|違)|間違|じゃなくて|が正しい',
)
