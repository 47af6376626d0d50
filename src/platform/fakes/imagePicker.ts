import type { PickedPicture, PictureSource } from '../imagePicker';

export type { PickedPicture, PictureSource };

/** What the user does when asked: gives leave or not, and chooses this picture, none, or meets an error. */
export const pictures: { isAllowed: boolean; picked: PickedPicture | Error | null } = { isAllowed: true, picked: null };
/** Which sources were opened. */
export const openedPickers: PictureSource[] = [];

export const askForPictures = async (_source: PictureSource) => pictures.isAllowed;

export async function pickSquarePicture(source: PictureSource): Promise<PickedPicture | null> {
  openedPickers.push(source);
  if (pictures.picked instanceof Error) throw pictures.picked;
  return pictures.picked;
}
