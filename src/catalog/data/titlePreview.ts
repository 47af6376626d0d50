import { type QueryClient, skipToken, useQuery } from '@tanstack/react-query';
import type { LocalizedText } from '@/core/text/localizedText';

/** What a card shows of a title; its page shows it too until the details have come. */
export interface TitlePreview {
  title: LocalizedText;
  /** An object-store key or a full address. */
  pictureUrl: string | null;
}

const keyOf = (id: string) => ['local', 'title-preview', id];

export const rememberTitlePreview = (client: QueryClient, id: string, preview: TitlePreview) =>
  client.setQueryData(keyOf(id), preview);

export const useTitlePreview = (id: string): TitlePreview | undefined =>
  useQuery<TitlePreview>({ queryKey: keyOf(id), queryFn: skipToken }).data;
