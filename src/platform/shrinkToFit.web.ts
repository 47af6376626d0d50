/** Properties of a text on one line that gets smaller until it fits. Browsers don't know `adjustsFontSizeToFit`. */
export const shrinkToFit = (leastScale = 0.5): object => ({
  ref: (text: unknown) => {
    if (!(text instanceof HTMLElement)) return;
    const fit = () => {
      text.style.zoom = '1';
      const scale = text.clientWidth / text.scrollWidth;
      // A little less than would do: widths are measured in whole points.
      if (scale < 1) text.style.zoom = String(Math.max(leastScale, scale * 0.98));
    };
    const observer = new ResizeObserver(fit);
    observer.observe(text);
    void document.fonts.ready.then(fit);
    return () => observer.disconnect();
  },
});
