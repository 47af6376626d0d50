/*
 * Extends the grammar palettes with colours for trails, nodes, covers and posters, and chooses the
 * dark or light result for the place where a component is drawn. Genres become colours in two
 * ways: one function gives a cover tint straight from the theme, the other a key into the poster
 * gradients, which are the same in both themes. Both accept null or an unknown genre and fall back
 * to a default.
 */
import { grammarItemThemeDark, grammarItemThemeLight, type GrammarItemTheme } from './grammarItemTheme';
import { useIsDark } from './useIsDark';

const posters = {
  teen: ['#FF8CC0', '#C2439A', '#4A1650'],
  sitcom: ['#8C7BFF', '#4B36C4', '#1A1552'],
  workplace: ['#F7C45E', '#C8672B', '#4A1F12'],
  daily: ['#4FE3BC', '#1C8C90', '#0E2F4A'],
  animation: ['#6FC0FF', '#2F5CC8', '#121C4F'],
  default: ['#8C7BFF', '#3B4FB8', '#15254A'],
};

/**
 * Follows the keys of the gradients. A poster added there becomes a valid key, but pathPosterKey
 * returns it only once it has a rule for it.
 */
export type PathPosterKey = keyof typeof posters;

const pathMembersDark = {
  trailTrack: '#26375A',
  trailDone: '#3CC48F',
  nodeDone: '#3CC48F',
  nodeDoneEdge: '#23875F',
  onNodeDone: '#062317',
  nodeCurrent: '#D8B46C',
  nodeCurrentEdge: '#A6843F',
  onNodeCurrent: '#1B1406',
  nodeCurrentGlow: 'rgba(216,180,108,0.18)',
  nodeLocked: '#1B2946',
  nodeLockedEdge: '#111B2E',
  onNodeLocked: '#7F8CA6',
  tooltipBg: '#EEF2F8',
  onTooltip: '#0C1424',
  ctaEdge: '#A6843F',
  answerFace: '#1C3157',
  answerEdge: '#0E1F3C',
  wrong: '#E4515F',
  wrongEdge: '#A32D39',
  segmentTrack: '#142A4D',
  segmentOn: '#22314F',
  levelPill: '#22314F',
  freeze: '#8FB8E8',
  coverTints: {
    sitcom: {
      bg: '#2A3560',
      fg: '#AFC0FF',
    },
    teen: {
      bg: '#1E4A44',
      fg: '#8FE3C6',
    },
    workplace: {
      bg: '#4A3A22',
      fg: '#F0CD8C',
    },
    default: {
      bg: '#22314F',
      fg: '#D8B46C',
    },
  },
  bubbleBg: '#F6F8FF',
  bubbleEdge: '#BFCBE6',
  onBubble: '#1A2440',
  glassFill: 'rgba(26,42,68,0.62)',
  glassBorder: 'rgba(232,220,196,0.16)',
  glassInset: 'rgba(7,11,20,0.45)',
  rose: '#FF7EB6',
  verdictGoodBg: '#0F3B2C',
  verdictBadBg: '#3A1822',
  flame: '#FFA94D',
  posters,
};

export type PathTheme = GrammarItemTheme & typeof pathMembersDark;

/**
 * Typed by the dark members, so a key present on one side only does not compile.
 */
const pathMembersLight: typeof pathMembersDark = {
  trailTrack: 'rgba(10,22,40,0.14)',
  trailDone: '#1FA97A',
  nodeDone: '#1FA97A',
  nodeDoneEdge: '#16805C',
  onNodeDone: '#FFFFFF',
  nodeCurrent: '#C9A962',
  nodeCurrentEdge: '#9A7A34',
  onNodeCurrent: '#1B1406',
  nodeCurrentGlow: 'rgba(201,169,98,0.22)',
  nodeLocked: '#E7E2D8',
  nodeLockedEdge: '#CFC8BA',
  onNodeLocked: '#8B8476',
  tooltipBg: '#0A1628',
  onTooltip: '#FFFFFF',
  ctaEdge: '#9A7A34',
  answerFace: '#FFFFFF',
  answerEdge: '#DCD5C7',
  wrong: '#E4515F',
  wrongEdge: '#B03A45',
  segmentTrack: 'rgba(10,22,40,0.06)',
  segmentOn: '#FFFFFF',
  levelPill: 'rgba(10,22,40,0.07)',
  freeze: '#3D7EC2',
  coverTints: {
    sitcom: {
      bg: '#E4E8FA',
      fg: '#3B4A8C',
    },
    teen: {
      bg: '#DDF3EC',
      fg: '#1A6B5A',
    },
    workplace: {
      bg: '#F7EBD6',
      fg: '#8A6A24',
    },
    default: {
      bg: 'rgba(201,169,98,0.14)',
      fg: '#8A6A24',
    },
  },
  bubbleBg: '#FFFFFF',
  bubbleEdge: '#DCD5C7',
  onBubble: '#1A2440',
  glassFill: 'rgba(255,255,255,0.72)',
  glassBorder: 'rgba(10,22,40,0.08)',
  glassInset: 'rgba(10,22,40,0.04)',
  rose: '#E0559A',
  verdictGoodBg: '#0F3B2C',
  verdictBadBg: '#3A1822',
  flame: '#F08A24',
  posters,
};

/**
 * The path members are spread second and win over a grammar colour of the same name. Both themes
 * are built once, so the hook returns the same object until the theme changes.
 */
const pathThemeDark: PathTheme = { ...grammarItemThemeDark, ...pathMembersDark };
const pathThemeLight: PathTheme = { ...grammarItemThemeLight, ...pathMembersLight };

/**
 * Under AlwaysDark this gives the dark palette even when the stored theme is light.
 */
export const usePathTheme = (): PathTheme => (useIsDark() ? pathThemeDark : pathThemeLight);

/** The tint behind a challenge's cover, by its genre. */
export function pathCoverTint(theme: PathTheme, genre?: string | null): { bg: string; fg: string } {
  // 'Sitcom' gives the sitcom tint, but 'Sit-com' stays 'sit-com' and falls to the default, as
  // does null, which becomes an empty string.
  switch ((genre ?? '').toLowerCase()) {
    case 'sitcom':
      return theme.coverTints.sitcom;
    case 'teen':
      return theme.coverTints.teen;
    case 'workplace':
      return theme.coverTints.workplace;
    default:
      return theme.coverTints.default;
  }
}

/** The gradient drawn behind a poster, by genre or name. Unlike the cover tint it ignores blanks, hyphens and underscores. */
export function pathPosterKey(genreOrName?: string | null): PathPosterKey {
  const key = (genreOrName ?? '').toLowerCase().replace(/[\s_-]/g, '');
  // These three must match as a whole: 'Sit-com' has become 'sitcom' and is returned, while
  // 'Teen_Drama' has become 'teendrama' and ends at the default.
  if (key === 'sitcom' || key === 'teen' || key === 'workplace') return key;
  // Tested before the animation rule, so 'Daily Animation', which fits both, is daily.
  if (key.includes('daily') || key.includes('life')) return 'daily';
  // 'anim' catches both 'animated' and 'animation'.
  if (key.includes('anim') || key.includes('cartoon') || key.includes('movie')) return 'animation';
  return 'default';
}
