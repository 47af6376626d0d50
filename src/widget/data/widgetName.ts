/** The widget's name towards the home screen. */
export const NOK_WIDGET_NAME = 'NokStreak';
