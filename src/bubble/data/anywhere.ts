/** Whether the floating bubble has changed cards since it was last asked. */
export const takeAnywhereBoxChanged = (): boolean => false;
