const listeners: (() => boolean)[] = [];

/**
 * A computer has no such button, and a browser's own cannot be held: its Escape key takes the place. A dialog that is
 * open above everything else keeps the key to itself before it gets here.
 */
export function onBackButton(listener: () => boolean): () => void {
  if (listeners.length === 0) window.addEventListener('keyup', onKeyUp);
  listeners.unshift(listener);
  return () => {
    listeners.splice(listeners.indexOf(listener), 1);
    if (listeners.length === 0) window.removeEventListener('keyup', onKeyUp);
  };
}

function onKeyUp(event: KeyboardEvent): void {
  if (event.key === 'Escape') listeners.some((listener) => listener());
}
