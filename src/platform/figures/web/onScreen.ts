/**
 * Shares one observer and one page listener among all watched elements. Each entry remembers
 * whether it is in view, so that `tellAll` can answer anew when the page is hidden or shown.
 */
type Listener = (isOnScreen: boolean) => void;

const watched = new Map<Element, { listener: Listener; inView: boolean }>();
let observer: IntersectionObserver | undefined;

function tellAll(): void {
  for (const { listener, inView } of watched.values()) listener(inView && !document.hidden);
}

/** Tells when an element comes into sight or leaves it, the whole page's hiding included; returns the stop function. */
export function watchOnScreen(element: Element, listener: Listener): () => void {
  observer ??= new IntersectionObserver((entries) => {
    for (const entry of entries) {
      const watcher = watched.get(entry.target);
      if (!watcher) continue;
      watcher.inView = entry.isIntersecting;
      watcher.listener(entry.isIntersecting && !document.hidden);
    }
  });
  if (watched.size === 0) document.addEventListener('visibilitychange', tellAll);
  // Counts as in view until the observer first reports. Watching the same element again replaces
  // its listener.
  watched.set(element, { listener, inView: true });
  observer.observe(element);
  return () => {
    watched.delete(element);
    observer?.unobserve(element);
    if (watched.size === 0) document.removeEventListener('visibilitychange', tellAll);
  };
}
