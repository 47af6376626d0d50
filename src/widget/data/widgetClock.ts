/** The time by which the widget judges the day. */
export const widgetNowMs = async (): Promise<number> => Date.now();

/** Asked by the widget's debug screen; the widget keeps the device's time. */
export async function setWidgetDevClock(_ms: number | null): Promise<void> {}
