/*
 * Gives the phone's two exports, fixed to say there is no list.
 */
import type { NativeSubtitleListView as View } from './nativeSubtitleListTypes';

export const isNativeSubtitleListAvailable = false;
export const NativeSubtitleListView: View | null = null;
