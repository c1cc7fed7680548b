// These functions run in the page.

/** Before the client starts: notes every page that comes, also one that at once makes way for another. */
export function notePages() {
  window.pagesSeen = []
  new MutationObserver((changes) => {
    for (const node of changes.flatMap(change => [...change.addedNodes])) if (node.dataset?.route) window.pagesSeen.push(node.dataset.route)
  }).observe(document, { childList: true, subtree: true })
}

/** What is wrong with what stands on the screen. */
export function flawsOnScreen() {
  const top = document.querySelector('.page:not(.covered)')
  const content = top?.querySelector(':scope > .content')
  if (!content) return ['stays blank']
  const seen = selector => [...top.querySelectorAll(selector)].filter(element => element.checkVisibility({ visibilityProperty: true }))

  const texts = [document.body.innerText, ...seen('input, textarea').flatMap(field => [field.value, field.placeholder])]
  const garbage = texts.join('\n').match(/.{0,12}(undefined|NaN|(?<![a-z])null(?![a-z])|\[object|Invalid Date).{0,12}/)?.[0]
  const areas = [document.documentElement, top, content, ...seen('.paged-list > .scroller')]
  const drawn = content.innerText.trim() || seen('.content :is(img, video, canvas, svg, input, textarea, iframe)').length
  return [
    garbage && `shows "${garbage}"`,
    areas.some(area => area.scrollWidth > area.clientWidth + 2) && 'is wider than the phone',
    (top.querySelector(':scope > .mask') || document.querySelector('.pages > .slow')) && 'keeps its mask',
    seen('.content [role=status] > .van-loading').length && 'keeps its loading view',
    !drawn && 'stays blank',
  ].filter(Boolean)
}
