/** What was asked of the car: a value, or null or an empty list when the car has none. */
export type Reading<Value> =
  | {ok: true; value: Value}
  /** Lost, cut short or not understood: the car has what arrived, and may have more. */
  | {ok: false; arrived: Value}
