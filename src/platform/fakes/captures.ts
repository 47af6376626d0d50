/** The files of what was recorded, photographed or chosen. */
export const captures = { files: [] as string[] };

export const deleteCaptures = async () => void (captures.files = []);
export const deleteRecordings = deleteCaptures;
