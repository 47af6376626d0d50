/*
 * Takes the place of the native list but draws nothing: it keeps its props and the commands sent
 * through its ref in `nativeList`.
 */
import { useEffect, useImperativeHandle } from 'react';
import type { NativeSubtitleListProps } from '../nativeSubtitleListTypes';

export const isNativeSubtitleListAvailable = true;

/** What the view was last given, and the commands that it got. */
export const nativeList = { props: null as NativeSubtitleListProps | null, commands: [] as unknown[][] };

export function NativeSubtitleListView({ ref, ...props }: NativeSubtitleListProps) {
  useImperativeHandle(ref, () => ({
    setActive: async (...args) => void nativeList.commands.push(['setActive', ...args]),
    scrollToOffset: async (...args) => void nativeList.commands.push(['scrollToOffset', ...args]),
  }));
  useEffect(() => {
    // Without a dependency list the effect runs after each committed render, so the latest props
    // stay here, without `ref`.
    nativeList.props = props;
  });
  return null;
}
