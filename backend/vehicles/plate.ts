/** Two letters that only cars have: those of foreign firms, embassies, the army's own and the like. */
const OF_CARS = 'CD|CV|DA|HC|KT|LD|MK|NG|NN|QT|RM|TC|TĐ'

/** After the province, motorbikes have two characters or three, cars one: "59X1-123.45", "59A-123.45". */
const MOTORBIKE = RegExp(
  `^\\d\\d[-.\\s]*(?!${OF_CARS})[A-ZĐ](?:\\d|[A-ZĐ]\\d?)(?:[-.\\s]*\\d{3}\\.?\\d\\d|[-.\\s]+\\d{4})$`,
)

/** Whether a Vietnamese number plate is a motorbike's. */
export const isOfMotorbike = (plate: string | null | undefined): boolean =>
  MOTORBIKE.test(plate?.trim().toUpperCase() ?? '')
