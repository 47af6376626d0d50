/*
 * Gives each animation an absolute address, resolved against the page's base; no local copy is
 * ever made, so `localUri` stays null.
 */
import nok from '@assets/rive/nok.riv';
import streakfire from '@assets/rive/streakfire.riv';
import { Asset } from 'expo-asset';
import type { AnimationAsset, AnimationName } from './animationAssets';

const FILES = { nok, streakfire };

/** A browser reads the file where it lies. */
export const animationAsset = (name: AnimationName): AnimationAsset => ({
  uri: new URL(Asset.fromModule(FILES[name]).uri, document.baseURI).href,
  localUri: null,
  downloadAsync: async () => undefined,
});
