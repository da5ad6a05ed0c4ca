interface SliderRange {
  min: number
  max: number
  step: number
}

/** Where `value` stands in the range, in percent. More than the end is not cut off. */
export function percentOf(value: number, { min, max }: SliderRange): number {
  return (100 * (Math.max(value, min) - min)) / (max - min)
}

/** The stop nearest to a point of the track: in percent, and as a value of the range with two decimals. */
export function stopAt(
  percent: number,
  { min, max, step }: SliderRange,
): { progress: number; value: number } {
  const size = (100 / (max - min)) * step
  const point = Math.round(percent)
  const stop = Math.max(0, Math.min(Math.round(point / size) * size, 100))
  return { progress: Math.round(stop), value: Math.round((max - min) * stop + min * 100) / 100 }
}
