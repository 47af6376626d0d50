/*
 * Turns a card's box and review date into one translated line, such as 'Review · Next review:
 * tomorrow'. The hook returns a function, so one call of it can serve many rows, and they all
 * count from the day that useToday gives.
 */
import { useTranslation } from 'react-i18next';
import { useToday } from '@/core/useToday';
import { daysFromToday } from '../model/cardTimes';
import type { LeitnerWordRow } from '../model/leitnerWord';

/** Gives a card's level and, where it is known, the day on which it comes back. */
export function useReviewLine(): (row: LeitnerWordRow) => string {
  const { t } = useTranslation();
  const today = useToday();

  function dayOf(row: LeitnerWordRow): string | null {
    const days = daysFromToday(row.next_review_date, new Date(today));
    if (days === null) return null;
    // An overdue card reads like one due today: -3 gives the same text as 0.
    if (days <= 0) return t('leitner_words.next_today');
    if (days === 1) return t('leitner_words.next_tomorrow');
    return t('leitner_words.next_in_days', { count: days });
  }

  return (row) => {
    const level = t(`learn.boxes.${row.level}`);
    const when = dayOf(row);
    return when === null ? level : `${level} · ${t('leitner_words.next_review', { when })}`;
  };
}
