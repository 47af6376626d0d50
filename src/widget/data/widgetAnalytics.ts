export const startWidgetAnalytics = () => () => undefined;
