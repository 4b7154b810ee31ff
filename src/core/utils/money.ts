/** Takes away the small error that adding decimals leaves: 0.1 + 0.2 is 0.3. */
const clean = (value: number) => Number(value.toPrecision(15))

/** Written by hand: the browser's own formats keep a cheap phone busy longer than a page takes to open. */
function format(value: number, decimals: number): string {
  const units = Math.round(clean(Math.abs(value) * 10 ** decimals))
  return (value < 0 && units ? '-' : '') + (units / 10 ** decimals).toFixed(decimals)
}

/** "50.00", or "¥50.00" with the symbol; zero is "0" and "¥0". Halves are rounded up: 1.005 is "1.01". */
export function toMoneyString(value: number, { decimals = 2, withSymbol = false } = {}): string {
  if (decimals < 0) throw new RangeError('小数位数不能为负数')
  const amount = Math.abs(value) < 1e-10 ? '0' : format(value, decimals)
  return withSymbol ? `¥${amount}` : amount
}

/** "¥50.00". An amount that isn't known is "¥0". */
export const yuan = (value: number | null): string => toMoneyString(value ?? 0, { withSymbol: true })

/** As short as the number allows, with at least one digit after the point: "199.0", "4.5", "12.35". */
export function toDecimalString(value: number): string {
  const number = clean(value)
  return Number.isInteger(number) ? number.toFixed(1) : String(number)
}
