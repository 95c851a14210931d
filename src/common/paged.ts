/** A page of a list, as the back-ends answer it. */
export interface Paged<T> {
  list?: T[] | null
  totalPage?: number | null
}
