/*
 * Answers every animation name with the one asset described by `packaged`.
 */
import type { AnimationAsset, AnimationName } from '../../animation/animationAssets';

export type { AnimationAsset, AnimationName };

/** What the asset system answers; a test may change it. */
export const packaged: { uri: string; localUri: string | null; failure: Error | null } = {
  uri: 'http://localhost/nok.riv',
  localUri: 'file:///cache/nok.riv',
  failure: null,
};

export const animationAsset = (_name: AnimationName): AnimationAsset => ({
  uri: packaged.uri,
  localUri: packaged.localUri,
  // Looks up the failure at the call, whereas both addresses were copied when the asset was made.
  downloadAsync: async () => {
    if (packaged.failure) throw packaged.failure;
  },
});
