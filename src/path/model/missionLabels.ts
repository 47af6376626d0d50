import type { TFunction } from 'i18next';

/** The genres that challenges can be filtered by; the empty one stands for all. */
const CHALLENGE_CATEGORIES = [
  { key: '', labelKey: 'path.categoryAll' },
  { key: 'sitcom', labelKey: 'path.categorySitcom' },
  { key: 'teen', labelKey: 'path.categoryTeen' },
  { key: 'workplace', labelKey: 'path.categoryWorkplace' },
] as const;

/** The name of a challenge's genre; one that is not known is shown as it is written. */
export function genreLabel(t: TFunction, category?: string | null): string {
  const known = CHALLENGE_CATEGORIES.find(({ key }) => key === (category ?? ''));
  return known ? t(known.labelKey) : (category ?? '');
}

/** The length of a clip or mission, or nothing when it is not known. */
export function missionDurationLabel(t: TFunction, durationMs?: number | null): string | null {
  if (!durationMs || !(durationMs > 0)) return null;
  const seconds = Math.round(durationMs / 1000);
  if (seconds < 90) return t('path.seconds', { value: seconds });
  return t('path.minutes', { value: Math.max(1, Math.round(seconds / 60)) });
}
