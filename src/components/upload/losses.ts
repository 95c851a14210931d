/** The slots that may lack a file since their page was left, by what news of that page begins with. */
const losses = new Map<string, Set<string>>()

/** No toast, which would end, or hold up others: nobody waits for this news, so it stands until it is touched. */
const notice = document.createElement('div')
notice.className = 'lost-files'
notice.setAttribute('role', 'alert')
notice.addEventListener('click', () => {
  losses.clear()
  notice.remove()
})

export function tellLoss(subject: string, slot: string) {
  losses.set(subject, (losses.get(subject) ?? new Set()).add(slot && `“${slot}”`))
  const lines = [...losses].map(
    ([of, slots]) => `${of}${[...slots].join('、')}有附件可能没有上传成功，请打开核对并补传`,
  )
  notice.textContent = lines.join('\n')
  document.body.append(notice)
}
