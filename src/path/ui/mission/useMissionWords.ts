/*
 * Keeps which words of a clip are chosen and saves the chosen ones as flashcards. It stores the
 * words that were dropped rather than those chosen, so words that load later start out chosen.
 * After a save every word is dropped, which empties the choice and keeps a second press from
 * adding them again.
 */
import { useState, type RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import type { MissionClip, MissionLearn } from '@/api/shapes/missions';
import { useAddLeitnerWord } from '@/leitner/data/addWord';
import { pathAnalytics } from '../../data/pathAnalytics';
import type { PathToastHandle } from '../kit/PathToastHost';
import type { MissionRun } from './useMission';

/** The clip's words, which the learner can take along as flashcards. All of them are chosen at first. */
export function useMissionWords({ place, mission }: MissionRun, toasts: RefObject<PathToastHandle | null>) {
  const { t } = useTranslation();
  const { addWord } = useAddLeitnerWord();
  const { learn, attempt } = mission;
  const words = learn?.vocab ?? [];
  // Keyed by term: two entries with the same term are toggled together.
  const [dropped, setDropped] = useState<ReadonlySet<string>>(new Set());
  const [isSaving, setSaving] = useState(false);
  const chosen = words.filter(({ term }) => !dropped.has(term));

  const addLeitner = async () => {
    if (chosen.length === 0 || isSaving) return;
    setSaving(true);
    let count = 0;
    try {
      // One word at a time: each save is awaited before the next begins.
      for (const { term, meaningFa, example, startMs } of chosen) {
        const timeMs = timeInClip(startMs, attempt?.clip);
        const id = await addWord({
          word: term,
          translation: meaningFa,
          level: 'new',
          nextReviewDate: null,
          type: 'word',
          videoId: attempt?.clip.videoId ?? null,
          videoTimestamp: timeMs === null ? null : Math.floor(timeMs / 1000),
          contextSentence: example || learn?.targetPhrase || undefined,
        });
        if (id) count += 1;
      }
    } catch {
      // The finally block still runs after this return, so isSaving is released here too.
      return;
    } finally {
      setSaving(false);
    }
    // No word came back with an id. The choice stays as it was, so the learner can press again.
    if (count === 0) {
      toasts.current?.show({ tone: 'error', title: t('path.errors.network') });
      return;
    }
    pathAnalytics.leitnerItemsAdded({ nodeId: place.nodeId, count });
    setDropped(new Set(words.map(({ term }) => term)));
    toasts.current?.show({
      tone: 'success',
      title: t('path.addToLeitnerCount', { count }),
      body: t('path.leitnerDoneBody'),
    });
  };

  return {
    words,
    chosenCount: chosen.length,
    isChosen: (term: string) => !dropped.has(term),
    toggle(term: string) {
      // A copy, since React would not notice a change inside the same Set.
      const next = new Set(dropped);
      // delete returns true if the term was dropped, which makes it chosen again; otherwise it is
      // dropped now.
      if (!next.delete(term)) next.add(term);
      setDropped(next);
    },
    isSaving,
    addLeitner: () => void addLeitner(),
  };
}

/** A word's own place, unless it lies outside the clip. */
function timeInClip(startMs: MissionLearn['vocab'][number]['startMs'], clip?: Partial<MissionClip>): number | null {
  // For a clip from 10000 to 20000, a word at 12500 keeps its time and is saved as second 12. A
  // word at 25000, or one without a time, falls back to 10000, second 10. Without a clip start the
  // fallback is null.
  const { startMs: from, endMs: to } = clip ?? {};
  const isInside = typeof from !== 'number' || typeof to !== 'number' || (startMs ?? -1) >= from;
  if (typeof startMs === 'number' && isInside && startMs <= (to ?? Infinity)) return startMs;
  return from ?? null;
}
