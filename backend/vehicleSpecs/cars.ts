import type {Figures, ModelRow, VersionRow} from './catalogue'

const car = (
  id: number,
  brand: string,
  name: string,
  figures: Figures,
  versions: VersionRow[],
): ModelRow => ({id, brand, name, figures: {seats: 5, drivetrain: 'FWD', ...figures}, versions})

const hybrid = (...row: Parameters<typeof car>): ModelRow => ({...car(...row), kind: 'hybrid'})

const AWD = {drivetrain: 'AWD'}
const FOUR = {drivetrain: '4x4'}

/** Petrol, diesel and hybrid cars sold in Vietnam. */
export const cars: ModelRow[] = [
  car(101, 'Toyota', 'Vios', {tank: 42}, [
    [1, '1.5E MT', 2018],
    [2, '1.5E CVT', 2018],
    [3, '1.5G CVT', 2018],
  ]),
  car(102, 'Toyota', 'Corolla Altis', {tank: 50}, [
    [1, '1.8G', 2022],
    [2, '1.8V', 2022],
  ]),
  car(103, 'Toyota', 'Corolla Cross', {tank: 47}, [
    [1, '1.8G', 2020],
    [2, '1.8V', 2020],
  ]),
  hybrid(104, 'Toyota', 'Corolla Cross HEV', {tank: 36, comb: 4.2}, [[1, '1.8HEV', 2020]]),
  car(105, 'Toyota', 'Camry', {tank: 60}, [
    [1, '2.0Q', 2021],
    [2, '2.5Q', 2019],
  ]),
  car(106, 'Toyota', 'Raize', {tank: 36}, [[1, '1.0 Turbo', 2021]]),
  car(107, 'Toyota', 'Yaris Cross', {tank: 42}, [[1, '1.5V', 2023]]),
  hybrid(108, 'Toyota', 'Yaris Cross HEV', {tank: 36}, [[1, '1.5HEV', 2023]]),
  car(109, 'Toyota', 'Veloz Cross', {tank: 43, seats: 7}, [
    [1, '1.5 CVT', 2022],
    [2, '1.5 CVT Top', 2022],
  ]),
  car(110, 'Toyota', 'Avanza Premio', {tank: 43, seats: 7}, [
    [1, '1.5 MT', 2022],
    [2, '1.5 CVT', 2022],
  ]),
  car(111, 'Toyota', 'Innova', {tank: 55, seats: 8, drivetrain: 'RWD'}, [
    [1, '2.0E MT', 2016],
    [2, '2.0G AT', 2016],
    [3, '2.0V AT', 2016, null, {seats: 7}],
  ]),
  car(112, 'Toyota', 'Innova Cross', {tank: 52, seats: 8}, [[1, '2.0V', 2023]]),
  car(113, 'Toyota', 'Fortuner', {tank: 80, seats: 7, drivetrain: 'RWD'}, [
    [1, '2.4 AT 4x2', 2017],
    [2, '2.7 AT 4x2', 2017],
    [3, '2.8 AT 4x4', 2017, null, FOUR],
  ]),
  car(114, 'Toyota', 'Hilux', {tank: 80, drivetrain: 'RWD'}, [
    [1, '2.4 AT 4x2', 2015],
    [2, '2.8 AT 4x4', 2015, null, FOUR],
  ]),
  car(115, 'Toyota', 'Wigo', {tank: 36}, [[1, '1.2G CVT', 2023]]),

  car(201, 'Honda', 'City', {tank: 40, comb: 5.68}, [
    [1, '1.5 G', 2020],
    [2, '1.5 L', 2020],
    [3, '1.5 RS', 2020],
  ]),
  car(202, 'Honda', 'Civic', {tank: 47}, [
    [1, '1.5 G', 2022],
    [2, '1.5 RS', 2022],
  ]),
  car(203, 'Honda', 'CR-V', {tank: 57, seats: 7}, [
    [1, '1.5 L', 2018],
    [2, '1.5 L AWD', 2023, null, AWD],
  ]),
  car(204, 'Honda', 'HR-V', {tank: 40}, [
    [1, '1.5 G', 2022],
    [2, '1.5 RS', 2022],
  ]),
  car(205, 'Honda', 'BR-V', {tank: 42, seats: 7}, [[1, '1.5 L', 2023]]),

  car(301, 'Hyundai', 'Accent', {tank: 45}, [
    [1, '1.4 AT', 2018, 2024],
    [2, '1.4 AT Đặc biệt', 2018, 2024],
    [3, '1.5 AT', 2024],
  ]),
  car(302, 'Hyundai', 'Grand i10', {tank: 37}, [
    [1, '1.2 MT', 2021],
    [2, '1.2 AT', 2021],
  ]),
  car(303, 'Hyundai', 'Creta', {tank: 40}, [[1, '1.5', 2022]]),
  car(304, 'Hyundai', 'Elantra', {tank: 47}, [
    [1, '1.6 AT', 2022],
    [2, '2.0 AT', 2022],
  ]),
  car(305, 'Hyundai', 'Tucson', {tank: 54}, [
    [1, '2.0', 2022],
    [2, '2.0 Diesel', 2022],
    [3, '1.6 Turbo HTRAC', 2022, null, AWD],
  ]),
  car(306, 'Hyundai', 'Santa Fe', {tank: 67, seats: 7}, [
    [1, '2.5', 2021],
    [2, '2.2 Diesel HTRAC', 2021, null, AWD],
  ]),
  car(307, 'Hyundai', 'Stargazer', {tank: 40, seats: 7}, [[1, '1.5', 2022]]),

  car(401, 'Kia', 'Morning', {tank: 35}, [
    [1, '1.25 MT', 2021],
    [2, '1.25 AT', 2021],
  ]),
  car(402, 'Kia', 'Soluto', {tank: 43}, [
    [1, '1.4 MT', 2019],
    [2, '1.4 AT', 2019],
  ]),
  car(403, 'Kia', 'K3', {tank: 50}, [
    [1, '1.6', 2021],
    [2, '2.0', 2021],
  ]),
  car(404, 'Kia', 'Sonet', {tank: 45}, [[1, '1.5', 2021]]),
  car(405, 'Kia', 'Seltos', {tank: 50}, [
    [1, '1.5', 2020],
    [2, '1.4 Turbo', 2020, 2024],
  ]),
  car(406, 'Kia', 'Sportage', {tank: 54}, [[1, '2.0', 2022]]),
  car(407, 'Kia', 'Sorento', {tank: 67, seats: 7}, [[1, '2.2 Diesel', 2020]]),
  car(408, 'Kia', 'Carnival', {tank: 72, seats: 7}, [[1, '2.2 Diesel', 2021]]),

  car(501, 'Mazda', 'Mazda2', {tank: 44}, [[1, '1.5', 2020]]),
  car(502, 'Mazda', 'Mazda3', {tank: 51}, [
    [1, '1.5', 2019],
    [2, '2.0', 2019],
  ]),
  car(503, 'Mazda', 'CX-3', {tank: 48}, [[1, '1.5', 2021]]),
  car(504, 'Mazda', 'CX-30', {tank: 51}, [[1, '2.0', 2021]]),
  car(505, 'Mazda', 'CX-5', {tank: 56}, [
    [1, '2.0', 2018],
    [2, '2.5', 2018],
    [3, '2.5 AWD', 2018, null, {...AWD, tank: 58}],
  ]),
  car(506, 'Mazda', 'CX-8', {tank: 72, seats: 7}, [[1, '2.5', 2019]]),

  car(601, 'Mitsubishi', 'Xpander', {tank: 45, seats: 7}, [
    [1, 'MT', 2018],
    [2, 'AT', 2018],
    [3, 'Cross', 2020],
  ]),
  car(602, 'Mitsubishi', 'Attrage', {tank: 42}, [
    [1, 'MT', 2020],
    [2, 'CVT', 2020],
  ]),
  car(603, 'Mitsubishi', 'Xforce', {tank: 42}, [[1, '1.5', 2024]]),
  car(604, 'Mitsubishi', 'Triton', {tank: 75, drivetrain: 'RWD'}, [
    [1, '4x2 AT', 2019],
    [2, '4x4 AT', 2019, null, FOUR],
  ]),
  car(605, 'Mitsubishi', 'Pajero Sport', {tank: 68, seats: 7, drivetrain: 'RWD'}, [
    [1, '2.4 Diesel 4x2', 2020],
    [2, '2.4 Diesel 4x4', 2020, null, FOUR],
  ]),

  car(701, 'Ford', 'Ranger', {tank: 80, drivetrain: 'RWD'}, [
    [1, 'XLS 2.0 4x2', 2022],
    [2, 'Wildtrak 2.0 4x4', 2022, null, FOUR],
  ]),
  car(702, 'Ford', 'Everest', {tank: 80, seats: 7, drivetrain: 'RWD'}, [
    [1, 'Titanium 2.0 4x2', 2022],
    [2, 'Titanium+ 2.0 4x4', 2022, null, FOUR],
  ]),
  car(703, 'Ford', 'Territory', {tank: 60}, [[1, '1.5 Turbo', 2022]]),

  car(801, 'VinFast', 'Fadil', {tank: 32}, [[1, '1.4', 2019, 2022]]),
  car(802, 'VinFast', 'Lux A2.0', {tank: 70, drivetrain: 'RWD'}, [[1, '2.0 Turbo', 2019, 2022]]),

  car(901, 'Suzuki', 'Swift', {tank: 37}, [[1, '1.2', 2018]]),
  car(902, 'Suzuki', 'Ertiga', {tank: 45, seats: 7}, [[1, '1.5', 2019]]),
  car(903, 'Suzuki', 'XL7', {tank: 45, seats: 7}, [[1, '1.5', 2020]]),
  car(1001, 'Isuzu', 'D-Max', {tank: 76, drivetrain: 'RWD'}, [[1, '1.9 4x2', 2021]]),
  car(1101, 'Nissan', 'Almera', {tank: 35}, [[1, '1.0 Turbo', 2021]]),
  car(1102, 'Nissan', 'Navara', {tank: 80, drivetrain: 'RWD'}, [
    [1, '2.3 4x2', 2021],
    [2, '2.3 4x4', 2021, null, FOUR],
  ]),
  car(1201, 'Peugeot', '3008', {tank: 53}, [[1, '1.6 Turbo', 2017]]),
  car(1202, 'Peugeot', '5008', {tank: 56, seats: 7}, [[1, '1.6 Turbo', 2017]]),
  car(1301, 'Mercedes-Benz', 'C-Class', {tank: 66, drivetrain: 'RWD'}, [
    [1, 'C 200', 2022],
    [2, 'C 300', 2022],
  ]),
  car(1302, 'Mercedes-Benz', 'GLC', {tank: 62, ...AWD}, [[1, 'GLC 300 4MATIC', 2023]]),
  car(1401, 'BMW', '3 Series', {tank: 59, drivetrain: 'RWD'}, [
    [1, '320i', 2019],
    [2, '330i', 2019],
  ]),
  car(1402, 'BMW', 'X3', {tank: 65, ...AWD}, [[1, 'xDrive20i', 2018, 2024]]),
  car(1501, 'Subaru', 'Forester', {tank: 63, ...AWD}, [[1, '2.0', 2019]]),
  car(1601, 'MG', 'ZS', {tank: 48}, [[1, '1.5', 2020]]),
  car(1602, 'MG', 'MG5', {tank: 45}, [[1, '1.5', 2022]]),
]
