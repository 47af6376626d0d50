/** Ids in a row, so that tests can name them; `missing` plays a platform without a source. */
export const uuidSource = { next: 1, missing: false };

export const randomUuid = (): string | null =>
  uuidSource.missing ? null : `00000000-0000-4000-8000-${String(uuidSource.next++).padStart(12, '0')}`;
