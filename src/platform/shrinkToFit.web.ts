/** Properties of a text on one line that gets smaller until it fits. Browsers don't know `adjustsFontSizeToFit`. */
export const shrinkToFit = (leastScale = 0.5): object => {
  // React Native Web drops what a ref returns, and tells of the end with null alone.
  let leave: (() => void) | undefined;
  const watch = (text: HTMLElement) => {
    const ownSize = text.style.fontSize;
    const fit = () => {
      text.style.fontSize = ownSize;
      const scale = text.clientWidth / text.scrollWidth;
      if (scale >= 1) return;
      // A little less than would do: widths are measured in whole points.
      const size = Number.parseFloat(getComputedStyle(text).fontSize) * Math.max(leastScale, scale * 0.98);
      text.style.fontSize = `${size}px`;
    };
    const places = new ResizeObserver(fit);
    places.observe(text);
    const words = new MutationObserver(fit);
    words.observe(text, { characterData: true, childList: true, subtree: true });
    void document.fonts.ready.then(fit);
    return () => {
      places.disconnect();
      words.disconnect();
      text.style.fontSize = ownSize;
    };
  };
  return {
    ref: (text: unknown) => {
      leave?.();
      leave = text instanceof HTMLElement ? watch(text) : undefined;
    },
  };
};
