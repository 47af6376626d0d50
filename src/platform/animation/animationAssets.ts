import nok from '@assets/rive/nok.riv';
import streakfire from '@assets/rive/streakfire.riv';
import { Asset } from 'expo-asset';

/** A packaged animation file: where it lies, and where it lies on the device once it has been made available there. */
export interface AnimationAsset {
  uri: string;
  localUri: string | null;
  downloadAsync(): Promise<unknown>;
}
export type AnimationName = 'nok' | 'streakfire';

const FILES = { nok, streakfire };

export const animationAsset = (name: AnimationName): AnimationAsset => Asset.fromModule(FILES[name]);
