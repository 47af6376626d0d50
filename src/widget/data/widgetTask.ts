/** Registers the background task that draws the home-screen widget. */
export function registerWidgetTask(): void {}
