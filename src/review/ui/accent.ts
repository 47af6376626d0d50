import { nokaPalette } from '@/shell/theme/nokaPalette';
import { useIsDark } from '@/shell/theme/useIsDark';

const { primaryFixed, primaryDim } = nokaPalette.shared;

/** The tone in which the answer and the words to tap are written: gold that can be read on the theme's background. */
export const useAccent = (): string => (useIsDark() ? primaryFixed : primaryDim);
