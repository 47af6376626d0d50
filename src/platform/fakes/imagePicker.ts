import type { PickedPicture, PictureSource } from '../imagePicker';

export type { PickedPicture, PictureSource };

/**
 * What the user does when asked: gives leave or not, and chooses this picture, none, or meets an error. `pending` was
 * chosen while the app did not run.
 */
export const pictures: { isAllowed: boolean; picked: PickedPicture | Error | null; pending: PickedPicture | null } = {
  isAllowed: true,
  picked: null,
  pending: null,
};
/** Which sources were opened. */
export const openedPickers: PictureSource[] = [];

export const askForPictures = async (_source: PictureSource) => pictures.isAllowed;

export async function pickSquarePicture(source: PictureSource): Promise<PickedPicture | null> {
  openedPickers.push(source);
  if (pictures.picked instanceof Error) throw pictures.picked;
  return pictures.picked;
}

export async function takePendingPicture(): Promise<PickedPicture | null> {
  const { pending } = pictures;
  pictures.pending = null;
  return pending;
}
