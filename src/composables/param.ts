import { ref, watch, type Ref } from 'vue'
import { usePage } from '@/shell/pages'

/** A prop that the user can change, such as a list's tab. It goes back to what `returnTo` gives, also to the same as before. */
export function useParam<Props extends object, Name extends keyof Props & string>(props: Props, name: Name) {
  const value = ref(props[name]) as Ref<Props[Name]>
  watch(usePage().given, (given) => {
    if (name in given) value.value = props[name]
  })
  return value
}
