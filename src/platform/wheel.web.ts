/**
 * Lets through only wheel movements with a positive `deltaY`.
 */
export const onWheelDown = (listener: () => void) => ({
  onWheel: ({ deltaY }: { deltaY: number }) => {
    if (deltaY > 0) listener();
  },
});
