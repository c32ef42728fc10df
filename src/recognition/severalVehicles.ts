import {phrase} from './phrases'

/** "Cả 3 chiếc", "all three cars" */
export const severalVehicles = phrase(
  [
    '\\b(?:[2-9]|hai|ba|bốn|mấy|các|những|tất cả|toàn bộ) (?:(?:chiếc|con|cái|đứa) )?(?:xe(?! (?:chạy|đi|km|cây))|chiếc(?! (?:lốp|vỏ|bánh))|con(?= (?:này|kia|đó|hết|tốn|cộng|gộp|ngốn|cùng|của)\\b|\\W*$))\\b|\\bcả (?:[2-9]|hai|ba|bốn)(?= (?:hết|tốn|cộng|gộp|ngốn|thì)\\b|\\W*$)',
    '\\b(?:all|both|every one|each)(?: of)?(?: (?:my|our|the|these|those|them|[2-9]|two|three|four|five))* (?:cars|vehicles|bikes|motorbikes|motorcycles|scooters|machines|rides)\\b|\\ball (?:of (?:them|the) )?(?:[2-9]|two|three|four|five)(?= (?:together|combined|cost)|\\W*$)|\\b(?:[2-9]|two|three|four|five) (?:cars|vehicles|bikes|motorbikes|motorcycles|scooters)\\b',
    '(?:[2-9二三四五]|全)台(?!目)|全部の(?:車|バイク)',
  ].join('|'),
  'g',
)
