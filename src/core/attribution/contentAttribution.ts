import { keyValueStore } from '@/platform/keyValueStore';

const FIELDS = ['content_generation_id', 'utm_source', 'utm_medium', 'utm_campaign'] as const;
const KEY = '@noka/content_attribution';

/** The campaign that brought a learner here. A field is absent rather than empty. */
export type ContentAttribution = Partial<Record<(typeof FIELDS)[number], string>>;

export function parseContentAttributionFromUrl(address: string): ContentAttribution {
  try {
    return parseContentAttributionFromParams(Object.fromEntries(new URL(address).searchParams));
  } catch {
    return {};
  }
}

export function parseContentAttributionFromParams(
  parameters: Record<string, string | string[] | undefined>,
): ContentAttribution {
  const attribution: ContentAttribution = {};
  for (const field of FIELDS) {
    const given = parameters[field];
    const value = (Array.isArray(given) ? given[0] : given)?.trim();
    if (value) attribution[field] = value;
  }
  const contentId = attribution.content_generation_id ?? attribution.utm_campaign;
  return contentId ? { ...attribution, content_generation_id: contentId } : attribution;
}

export const hasContentAttribution = (attribution: ContentAttribution): boolean =>
  FIELDS.some((field) => Boolean(attribution[field]));

export const mergeContentAttribution = (
  stored: ContentAttribution,
  incoming: ContentAttribution,
): ContentAttribution => ({ ...stored, ...incoming });

export async function loadPersistedContentAttribution(): Promise<ContentAttribution | null> {
  try {
    const stored: unknown = JSON.parse((await keyValueStore.getItem(KEY)) ?? 'null');
    if (typeof stored !== 'object' || stored === null) return null;
    const fields = Object.entries(stored).filter(
      ([name, value]) => FIELDS.some((field) => field === name) && isText(value),
    );
    const attribution: ContentAttribution = Object.fromEntries(fields);
    return hasContentAttribution(attribution) ? attribution : null;
  } catch {
    return null;
  }
}

export async function persistContentAttribution(attribution: ContentAttribution): Promise<void> {
  if (!hasContentAttribution(attribution)) return;
  // It is asked for again at no cost: the next link brings its own.
  await keyValueStore.setItem(KEY, JSON.stringify(attribution)).catch(() => undefined);
}

const isText = (value: unknown) => typeof value === 'string' && value !== '';
