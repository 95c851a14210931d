/** The part of a list that is asked for: places counted from 1, both included. */
export interface RecordWindow {
  firstrecord: number
  lastrecord: number
}
