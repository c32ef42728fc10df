import {DIAGNOSTIC_RULES, type DiagnosticRule, DOUBTS, type RuleSignal} from './diagnosticRules'

/** Signals that are known only by following the whole drive. */
type Followed =
  'secondsSinceStart' | 'secondsAtRest' | 'secondsDrivenCold' | 'secondsCooled' | 'outsideTempC'

/** What the car says now; null where it says nothing. */
export type RuleSignals = Record<Exclude<RuleSignal, Followed>, number | null> &
  Partial<Record<Followed, number | null>> & {engineRunSeconds: number}

/** What a rule found out about a car. */
export type Finding = Pick<
  DiagnosticRule,
  'title_vi' | 'action_vi' | 'severity' | 'can_drive' | 'related_dtc' | 'beta'
> & {
  ruleId: string
  /** On an earlier drive, which the server doesn't know yet. */
  isPast?: true
}

/** What can't wait until somebody looks, as it is said at once. */
export const isDanger = ({severity, isPast}: Finding): boolean => severity === 'critical' && !isPast

type Condition = DiagnosticRule['conditions'][number]

const COMPARE: Record<string, (value: number, limit: number) => boolean> = {
  gt: (value, limit) => value > limit,
  gte: (value, limit) => value >= limit,
  lt: (value, limit) => value < limit,
  lte: (value, limit) => value <= limit,
}

/** The server's rules may name signals that this version doesn't know; their conditions never hold. */
export function conditionMet({signal, op, value}: Condition, signals: RuleSignals): boolean {
  const measured: number | null | undefined = signals[signal]
  return measured !== undefined && (COMPARE[op]?.(measured ?? 0, value) ?? false)
}

/** As much of a rule as is needed to judge by it. */
export type Judging = Pick<
  DiagnosticRule,
  | 'id'
  | 'required_signals'
  | 'min_session_seconds'
  | 'judged_while'
  | 'conditions'
  | 'lasts_seconds'
  | 'ends_when'
  | 'ends_after_seconds'
>

const isKnown = ({required_signals}: Judging, signals: RuleSignals): boolean =>
  required_signals.every(signal => signals[signal] !== null)

/** Whether enough is known, and the engine has run for long enough, to judge by the rule. */
export const isEligible = (rule: Judging, signals: RuleSignals): boolean =>
  signals.engineRunSeconds >= rule.min_session_seconds && isKnown(rule, signals)

const allMet = (conditions: readonly Condition[], signals: RuleSignals): boolean =>
  conditions.every(condition => conditionMet(condition, signals))

/**
 * Whether the car shows now that it has the fault, or that it hasn't. Null while an answer is lost or lies in between,
 * "paused" while the car can't show it.
 */
export function showsNow(rule: Judging, signals: RuleSignals): boolean | 'paused' | null {
  if (!isKnown(rule, signals)) return null
  const isJudged = isEligible(rule, signals) && allMet(rule.judged_while ?? [], signals)
  if (isJudged && allMet(rule.conditions, signals)) return true
  if (rule.ends_when && allMet(rule.ends_when, signals)) return false
  if (!isJudged) return 'paused'
  return rule.ends_when ? null : false
}

export const findingOf = (rule: DiagnosticRule): Finding => {
  const {id, title_vi, action_vi, severity, can_drive, related_dtc, beta} = rule
  const dtc = related_dtc && {related_dtc}
  return {ruleId: id, title_vi, action_vi, severity, can_drive, ...dtc, beta}
}

/** What the rules find at one moment, whether it lasts or not. */
export const evaluate = (rules: readonly DiagnosticRule[], signals: RuleSignals): Finding[] =>
  rules.filter(rule => showsNow(rule, signals) === true).map(findingOf)

/** The first of each rule stays. */
export function dedupeFindings(...lists: (readonly Finding[])[]): Finding[] {
  const seen = new Set<string>()
  return lists.flat().filter(({ruleId}) => !seen.has(ruleId) && seen.add(ruleId))
}

/** Of two rules that say the same, the worse one stays. */
export function withoutMilder(
  found: readonly string[],
  rules: readonly DiagnosticRule[],
): readonly string[] {
  const milder = rules.filter(({worse_is}) => worse_is && found.includes(worse_is))
  return found.filter(ruleId => milder.every(({id}) => id !== ruleId))
}

/** Without its wire, a sensor reads as cold as can be told. */
export const coolantRead = (celsius: number | null): number | null =>
  celsius === -40 ? null : celsius

/** What the record of a drive tells of what was wrong. Those of earlier versions of the app lack some of it. */
export type MeasuredDrive = {
  findings?: readonly string[]
  charging_voltage_min?: number | null
  voltage_avg?: number | null
  coolant_max?: number | null
  oil_temp_max?: number | null
  ambient_temp_avg?: number | null
  rpm_avg?: number | null
  driving_seconds?: number | null
}

/**
 * The rules that have found something on a drive, by their ids. It was judged while it lasted: its extremes don't tell
 * how long anything did.
 */
export function foundOnDrive(
  drive: MeasuredDrive,
  engineRunSeconds: number,
  rules: readonly DiagnosticRule[],
): readonly string[] {
  const {findings = []} = drive
  const hasWaited = drive.charging_voltage_min !== undefined
  if (hasWaited) return withoutMilder(findings, rules)
  // Earlier versions accused sound cars of a moment's dip. Only heat, cold and what holds on average speak for
  // themselves.
  const wasAccused = rules.some(rule => speaksOfCharging(rule) && findings.includes(rule.id))
  const signals: RuleSignals = {
    rpm: drive.rpm_avg ?? null,
    speedKmh: null,
    engineLoadPct: null,
    throttlePct: null,
    controlModuleVoltage: (wasAccused ? drive.voltage_avg : null) ?? null,
    coolantTempC: coolantRead(drive.coolant_max ?? null),
    oilTempC: drive.oil_temp_max ?? null,
    outsideTempC: drive.ambient_temp_avg ?? null,
    secondsSinceStart: engineRunSeconds,
    secondsAtRest: 0,
    secondsDrivenCold: drive.driving_seconds ?? engineRunSeconds,
    engineRunSeconds,
  }
  return withoutMilder(
    evaluate(rules, signals).map(({ruleId}) => ruleId),
    rules,
  )
}

const PARTS: Partial<Record<RuleSignal, string>> = {
  controlModuleVoltage: 'battery',
  coolantTempC: 'cooling',
  secondsCooled: 'cooling',
  oilTempC: 'oil_temperature',
  rpm: 'idle',
}
const JUDGING: readonly Pick<DiagnosticRule, 'id' | 'conditions'>[] = [
  ...DIAGNOSTIC_RULES.rules,
  ...DOUBTS,
]
/** The part of the health check that a rule or a doubt speaks of. */
export function partOfRule(id: string): string | undefined {
  const [condition] = JUDGING.find(rule => rule.id === id)?.conditions ?? []
  return condition && PARTS[condition.signal]
}

const speaksOfCharging = ({conditions}: Pick<DiagnosticRule, 'conditions'>): boolean =>
  conditions.some(({signal}) => signal === 'controlModuleVoltage')
