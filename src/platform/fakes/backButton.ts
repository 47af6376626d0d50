const listeners: (() => boolean)[] = [];

export function onBackButton(listener: () => boolean) {
  listeners.unshift(listener);
  return () => void listeners.splice(listeners.indexOf(listener), 1);
}

/** Whether somebody kept the press to themselves: the latest listener is asked first. */
export const pressBackButton = () => listeners.some((listener) => listener());
