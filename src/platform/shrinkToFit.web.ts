/** Properties of a text on one line that gets smaller until it fits. Browsers don't know `adjustsFontSizeToFit`. */
export const shrinkToFit = (leastScale = 0.5): object => ({
  ref: (text: unknown) => {
    if (!(text instanceof HTMLElement)) return;
    const ownSize = text.style.fontSize;
    const fit = () => {
      text.style.fontSize = ownSize;
      const scale = text.clientWidth / text.scrollWidth;
      if (scale >= 1) return;
      // A little less than would do: widths are measured in whole points.
      const size = Number.parseFloat(getComputedStyle(text).fontSize) * Math.max(leastScale, scale * 0.98);
      text.style.fontSize = `${size}px`;
    };
    const observer = new ResizeObserver(fit);
    observer.observe(text);
    void document.fonts.ready.then(fit);
    return () => observer.disconnect();
  },
});
