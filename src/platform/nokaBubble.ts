import { requireOptionalNativeModule } from 'expo';
import type { NokaBubble, SpeechRecognizer } from './nokaBubbleTypes';

/** Null in a build without the floating bubble. */
export const nokaBubble = requireOptionalNativeModule<NokaBubble>('NokaBubble');

export const speechRecognizer: SpeechRecognizer | null = nokaBubble;
