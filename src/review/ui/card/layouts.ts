import type { ReviewLayout } from '@/shell/preferences/appStore';

/** One face of the review card. */
export interface CardLayout {
  /** A framed card on a deck of others; else the word stands on the page. */
  card: boolean;
  header: 'bar' | 'thin' | 'segments';
  headerGlass: boolean;
  wordSize: number;
  /** The word's scale above the answer. */
  revealedScale: number;
  /** From the middle of the card; below 0 is higher. */
  wordOffset: number;
  /** Level and speaker at the top of the card. */
  cardTopRow: boolean;
  /** Pronunciation under the word; else its part of speech. */
  phoneticChip: boolean;
  hint: 'remember' | 'tap' | 'none';
  /** Where the small buttons stand; "cta" puts a large one above them that shows the answer. */
  frontActions: 'underWord' | 'slot' | 'cta';
  answer: 'inline' | 'card' | 'sheet' | 'bubble';
  /** Nok looks over the edge of the answer sheet. */
  sheetNok: boolean;
  /** Nok asks the question. */
  bigNok: boolean;
  grades: 'primary' | 'row' | 'bordered' | 'pairs';
  /** The height at the foot of the screen for the small buttons and the grades. */
  bottomSlot: number;
}

const PAGE = { card: false, headerGlass: false, cardTopRow: false, sheetNok: false, bigNok: false } as const;

export const CARD_LAYOUTS: Record<ReviewLayout, CardLayout> = {
  f: {
    ...PAGE,
    header: 'thin',
    wordSize: 60,
    revealedScale: 0.56,
    wordOffset: -30,
    phoneticChip: true,
    hint: 'remember',
    frontActions: 'underWord',
    answer: 'inline',
    grades: 'primary',
    bottomSlot: 84,
  },
  a: {
    ...PAGE,
    card: true,
    header: 'bar',
    headerGlass: true,
    wordSize: 46,
    revealedScale: 0.62,
    wordOffset: -20,
    cardTopRow: true,
    phoneticChip: false,
    hint: 'tap',
    frontActions: 'slot',
    answer: 'card',
    grades: 'row',
    bottomSlot: 84,
  },
  c: {
    ...PAGE,
    header: 'bar',
    headerGlass: true,
    wordSize: 48,
    revealedScale: 0.72,
    wordOffset: -20,
    phoneticChip: false,
    hint: 'tap',
    frontActions: 'slot',
    answer: 'sheet',
    grades: 'row',
    bottomSlot: 84,
  },
  d: {
    ...PAGE,
    header: 'thin',
    wordSize: 58,
    revealedScale: 0.66,
    wordOffset: -30,
    phoneticChip: true,
    hint: 'none',
    frontActions: 'cta',
    answer: 'sheet',
    sheetNok: true,
    grades: 'bordered',
    bottomSlot: 116,
  },
  e: {
    ...PAGE,
    header: 'segments',
    wordSize: 54,
    revealedScale: 0.5,
    wordOffset: 70,
    phoneticChip: false,
    hint: 'none',
    frontActions: 'cta',
    answer: 'bubble',
    bigNok: true,
    grades: 'pairs',
    bottomSlot: 150,
  },
};
