/** Whether this build has the floating bubble. */
export const isBubbleAvailable: boolean = false;

export const isBubbleRunning = (): boolean => false;

/** Opens a link inside one app; null where the build cannot do that. */
export const openUrlInPackage = (_url: string, _packageId: string): boolean | null => null;
