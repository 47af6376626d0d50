/** Whether this build has the floating bubble. */
export const isBubbleAvailable: boolean = false;

export const isBubbleRunning = (): boolean => false;
