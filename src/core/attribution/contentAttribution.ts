import { keyValueStore } from '@/platform/keyValueStore';

const FIELDS = ['content_generation_id', 'utm_source', 'utm_medium', 'utm_campaign'] as const;
const KEY = '@noka/content_attribution';

/** The campaign that brought a learner here. A field is absent rather than empty. */
type ContentAttribution = Partial<Record<(typeof FIELDS)[number], string>>;

export function parseContentAttributionFromUrl(address: string): ContentAttribution {
  try {
    return parseContentAttributionFromParams(Object.fromEntries(new URL(address).searchParams));
  } catch {
    return {};
  }
}

/** Of a list of values the first one counts; what is no text is left out. */
function parseContentAttributionFromParams(parameters: Record<string, unknown>): ContentAttribution {
  const attribution: ContentAttribution = {};
  for (const field of FIELDS) {
    const given = parameters[field];
    const value: unknown = Array.isArray(given) ? given[0] : given;
    const text = typeof value === 'string' ? value.trim() : '';
    if (text) attribution[field] = text;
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
    const attribution = parseContentAttributionFromParams({ ...Object(stored) });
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
