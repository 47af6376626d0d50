/** The width comes along because the browser has just measured it; asking for it again would cost a layout. */
type Listener = (isOnScreen: boolean, width: number) => void;

const watched = new Map<Element, { listener: Listener; inView: boolean; width: number }>();
let observer: IntersectionObserver | undefined;

function tellAll(): void {
  for (const { listener, inView, width } of watched.values()) listener(inView && !document.hidden, width);
}

/** Tells when an element comes into sight or leaves it, the whole page's hiding included; returns the stop function. */
export function watchOnScreen(element: Element, listener: Listener): () => void {
  observer ??= new IntersectionObserver((entries) => {
    for (const entry of entries) {
      const watcher = watched.get(entry.target);
      if (!watcher) continue;
      watcher.inView = entry.isIntersecting;
      watcher.width = entry.boundingClientRect.width;
      watcher.listener(watcher.inView && !document.hidden, watcher.width);
    }
  });
  if (watched.size === 0) document.addEventListener('visibilitychange', tellAll);
  watched.set(element, { listener, inView: true, width: 0 });
  observer.observe(element);
  return () => {
    watched.delete(element);
    observer?.unobserve(element);
    if (watched.size === 0) document.removeEventListener('visibilitychange', tellAll);
  };
}
