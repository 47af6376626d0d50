import { Colors } from '@/shell/theme/colors';
import type { PlayerChrome } from '@/shell/theme/playerChrome';
import type { CueWordsLook } from '../presentCueTokens';

/** How the learner wants the lines. */
export type SubtitleListSettings = CueWordsLook['settings'] & {
  /** Lines in the middle that grow when they are spoken, or a page of a script with a card around the spoken one. */
  listLayout: 'classic' | 'script';
};

/** The words of the active line, and lines at rest. */
export const WORD_TEXT = {
  normal: { fontSize: 17.5, lineHeight: 24.5 },
  large: { fontSize: 21, lineHeight: 28 },
};
export const RESTING_TEXT = {
  normal: { fontSize: 15.75, lineHeight: 24.5 },
  large: { fontSize: 17.5, lineHeight: 24.5 },
};

interface RowColors {
  /** Lines at rest next to the active one, and further away. */
  near: string;
  far: string;
  badge: { backgroundColor: string; borderColor: string };
  badgeIcon: string;
  selection: { backgroundColor: string; borderColor: string };
}

const CLASSIC_BADGE = {
  badge: { backgroundColor: 'rgba(99, 102, 241, 0.16)', borderColor: 'rgba(129, 140, 248, 0.45)' },
  badgeIcon: 'rgba(99, 102, 241, 0.95)',
  selection: { backgroundColor: 'rgba(99, 102, 241, 0.40)', borderColor: 'rgba(129, 140, 248, 0.95)' },
};
const CLASSIC_DARK = 'rgba(100, 116, 139, 0.85)';
const CLASSIC_LIGHT = 'rgba(148, 163, 184, 0.85)';

const ROW_COLORS: Record<SubtitleListSettings['listLayout'], { dark: RowColors; light: RowColors }> = {
  classic: {
    dark: { near: CLASSIC_DARK, far: CLASSIC_DARK, ...CLASSIC_BADGE },
    light: { near: CLASSIC_LIGHT, far: CLASSIC_LIGHT, ...CLASSIC_BADGE },
  },
  script: {
    dark: {
      near: '#9fb0c8',
      far: '#7c8ba3',
      badge: { backgroundColor: 'rgba(232, 220, 196, 0.07)', borderColor: 'rgba(232, 220, 196, 0.18)' },
      badgeIcon: '#e8dcc4',
      selection: { backgroundColor: 'rgba(232, 220, 196, 0.22)', borderColor: 'rgba(232, 220, 196, 0.9)' },
    },
    light: {
      near: '#4a5870',
      far: 'rgba(74, 88, 112, 0.72)',
      badge: { backgroundColor: 'rgba(201, 169, 98, 0.14)', borderColor: 'rgba(183, 149, 78, 0.5)' },
      badgeIcon: Colors.noka.text.gold.light,
      selection: { backgroundColor: 'rgba(201, 169, 98, 0.28)', borderColor: 'rgba(183, 149, 78, 0.95)' },
    },
  },
};

export const getRowColors = (listLayout: SubtitleListSettings['listLayout'], { isDark }: PlayerChrome): RowColors =>
  ROW_COLORS[listLayout][isDark ? 'dark' : 'light'];

/** The card around the active line of the script layout. */
export const getActiveCardColors = ({ isDark }: PlayerChrome) =>
  isDark
    ? { backgroundColor: 'rgba(232, 220, 196, 0.07)', borderColor: 'rgba(232, 220, 196, 0.14)' }
    : { backgroundColor: 'rgba(10, 22, 40, 0.045)', borderColor: 'rgba(10, 22, 40, 0.1)' };
