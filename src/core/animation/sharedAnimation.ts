import { useEffect, useState } from 'react';
import type { AnimationFile } from '@/platform/animation/animationTypes';

/**
 * Gives a hook for one animation file, which is opened when it is first asked for and then shared by all who show it.
 * The hook gives nothing until the file has opened. A failed attempt is forgotten, so that the next one to mount tries
 * again.
 */
export function sharedAnimation(open: () => Promise<AnimationFile>): () => AnimationFile | null {
  let opened: AnimationFile | null = null;
  let opening: Promise<void> | null = null;

  function load(): Promise<void> {
    opening ??= open().then(
      (file) => {
        opened = file;
      },
      () => {
        opening = null;
      },
    );
    return opening;
  }

  return function useSharedAnimation() {
    const [file, setFile] = useState(opened);
    useEffect(() => {
      if (file) return;
      let isShown = true;
      void load().then(() => isShown && setFile(opened));
      return () => {
        isShown = false;
      };
    }, [file]);
    return file;
  };
}
