let said: HTMLElement | undefined;

/** A browser reads out what changes in an element that is made for it. */
export function announce(text: string): void {
  said ??= document.body.appendChild(document.createElement('div'));
  said.ariaLive = 'assertive';
  said.style.cssText = 'position: absolute; width: 1px; height: 1px; overflow: hidden; clip-path: inset(50%)';
  // An element of its own each time: else the same words would be no change.
  said.replaceChildren(Object.assign(document.createElement('p'), { textContent: text }));
}
