import type { ParamsOf, Path } from '@/shell/pages'

/** Params with ids of the sandbox's seeds, or a function that asks it after the sign-in: undefined when nothing came. */
export type Example<Params> = Params | (() => Promise<Params | undefined>)

type NeedsParams = { [P in Path]: {} extends ParamsOf<P> ? never : P }[Path]
type PathIn<Package extends string> = Extract<Path, `/${Package}/${string}`>

/** A screen that can't be opened without params must have an example; any other may. */
export type Examples<Package extends string> = { [P in PathIn<Package>]?: Example<ParamsOf<P>> } & {
  [P in PathIn<Package> & NeedsParams]: Example<ParamsOf<P>>
}
