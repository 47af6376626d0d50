import { requireNativeView, requireOptionalNativeModule } from 'expo';
import type { NativeSubtitleListView as View } from './nativeSubtitleListTypes';

/** Builds without the native list draw the lines themselves. */
export const isNativeSubtitleListAvailable = requireOptionalNativeModule('NokaSubtitles') !== null;

export const NativeSubtitleListView: View | null = isNativeSubtitleListAvailable
  ? requireNativeView('NokaSubtitles')
  : null;
