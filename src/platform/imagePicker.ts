import * as ImagePicker from 'expo-image-picker';

export type PictureSource = 'library' | 'camera';

export interface PickedPicture {
  uri: string;
  name: string | null;
  /** Its MIME type. */
  type: string | null;
}

const SQUARE = { allowsEditing: true, aspect: [1, 1] as [number, number], quality: 0.8 };

/** Asks for leave to read the gallery or to use the camera, where that was not decided before. */
export async function askForPictures(source: PictureSource): Promise<boolean> {
  const ask =
    source === 'library' ? ImagePicker.requestMediaLibraryPermissionsAsync : ImagePicker.requestCameraPermissionsAsync;
  return (await ask()).granted;
}

/** Lets the user choose or take a picture and crop it to a square; null when they do not. */
export async function pickSquarePicture(source: PictureSource): Promise<PickedPicture | null> {
  const { assets } =
    source === 'library'
      ? await ImagePicker.launchImageLibraryAsync({ ...SQUARE, mediaTypes: ['images'] })
      : await ImagePicker.launchCameraAsync(SQUARE);
  return toPicture(assets);
}

/**
 * A phone that is short of memory ends the app while the gallery or the camera is open. The picture is then told once,
 * after the next start, and as it was when the app ended: perhaps not cropped yet.
 */
export async function takePendingPicture(): Promise<PickedPicture | null> {
  const result = await ImagePicker.getPendingResultAsync();
  return result && 'assets' in result ? toPicture(result.assets) : null;
}

function toPicture(assets: ImagePicker.ImagePickerAsset[] | null): PickedPicture | null {
  const [picked] = assets ?? [];
  return picked ? { uri: picked.uri, name: picked.fileName ?? null, type: picked.mimeType ?? null } : null;
}
