// A page holds them in its memory alone.
export const deleteRecordings = async (): Promise<void> => undefined;
export const deleteCaptures = async (): Promise<void> => undefined;
