/**
 * A record as a back-end really sends it: whatever is empty may be null or missing, at any depth, lists too. Only an `id`
 * stays as it is written.
 */
export type Received<T> = T extends (infer Item)[]
  ? Received<Item>[]
  : T extends object
    ? { [Key in keyof T as Extract<Key, 'id'>]: T[Key] } & {
        [Key in keyof T as Exclude<Key, 'id'>]?: Received<T[Key]> | null
      }
    : T
