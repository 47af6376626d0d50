import type { TextStyle } from 'react-native';
import { enContentText, faContentText } from '@/core/text/textStyles';
import { useAppRtl } from './useAppRtl';

interface GrammarUiText {
  isRtl: boolean;
  /** For the small labels above titles: English ones are written in spaced capitals. */
  eyebrowTransform: TextStyle;
  contentText: TextStyle;
}

const PERSIAN: GrammarUiText = { isRtl: true, eyebrowTransform: {}, contentText: faContentText };
const ENGLISH: GrammarUiText = {
  isRtl: false,
  eyebrowTransform: { textTransform: 'uppercase', letterSpacing: 0.8 },
  contentText: enContentText,
};

/** The text styles of the grammar screens in the interface language. */
export const useGrammarUiText = (): GrammarUiText => (useAppRtl() ? PERSIAN : ENGLISH);
