/** What was asked of the car: a value, or null or an empty list when the car has none. */
export type Reading<Value> =
  | {ok: true; value: Value}
  /** Lost, cut short or not understood. It says nothing of what the car has but for what arrived. */
  | {ok: false; arrived: Value}
