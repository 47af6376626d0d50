/** Of the fake phone. */
export const android = { apiLevel: 34 };

export const androidApiLevel = (): number => android.apiLevel;
