/** A server text: plain, or a record from language code to text. */
export type LocalizedText = string | Record<string, unknown> | null | undefined;

/** The one text to show for a language: that language's, else English, Persian, or whatever else is there. */
export function pickLocalized(value: unknown, locale: string): string {
  if (typeof value === 'string') return value.trim();
  if (typeof value !== 'object' || value === null) return '';
  const entries = value as Record<string, unknown>;
  for (const code of new Set([locale, 'en', 'fa', ...Object.keys(entries)])) {
    const text = Object.hasOwn(entries, code) ? normalizeString(entries[code]) : '';
    if (text) return text;
  }
  return '';
}

export const localizedOrFallback = pickLocalized;

export const formatMediaTitle = (title: unknown, locale: string): string => pickLocalized(title, locale);

const normalizeString = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
