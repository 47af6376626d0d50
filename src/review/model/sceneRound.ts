import { isKnown, type ReviewGrade } from './grades';

export const CARDS_PER_ROUND = 5;

/** One grade of the present round; a card that came back has two. */
export interface ReviewRoundItem {
  id: string;
  word: string;
  grade: ReviewGrade;
}

/** Reviews with film scenes are cut into short rounds, with a look back after each. */
export interface SceneRound {
  /** From 1. */
  index: number;
  size: number;
  items: ReviewRoundItem[];
}

export const newRound = (index: number, cardsLeft: number): SceneRound => ({
  index,
  size: Math.min(CARDS_PER_ROUND, cardsLeft),
  items: [],
});

export const countKnown = (items: readonly ReviewRoundItem[]): number =>
  items.filter(({ grade }) => isKnown(grade)).length;
