/*
 * Turns a recorded file into a verdict on a line: reads it, has it transcribed, tidies the text
 * and matches it against the words. The result goes two ways, as state for the screen and as a
 * report to onChecked. Each run takes a number, and a newer run, forget or unmounting makes the
 * older one stale.
 */
import { useEffect, useRef, useState } from 'react';
import { transcribeSpeech } from '@/active-words/data/transcribeSpeech';
import { tidyTranscript } from '@/active-words/model/transcript';
import { HttpError, isNetworkError } from '@/core/http/httpError';
import { readSoundFile } from '@/platform/soundFile';
import { haptics } from '@/shell/kit/haptics';
import { matchShadowing, type ShadowingMatch } from '../../../model/matchShadowing';

export interface ShadowingCheckResult {
  outcome: 'heard' | 'empty' | 'too_long' | 'quota' | 'offline' | 'failed';
  /** Words of the line that were heard. */
  matched: number;
  total: number;
  takeMs: number;
  /** How long the learner waited. */
  latencyMs: number;
}

export type TakeCheck =
  | { status: 'idle' | 'checking' | Exclude<ShadowingCheckResult['outcome'], 'heard'> }
  | { status: 'done'; heardText: string; match: ShadowingMatch };

/**
 * Counts base64 characters, 4 for every 3 bytes, so the limit is about 1,275,000 bytes of sound.
 */
const LONGEST_BASE64 = 1_700_000;

/** Finds out which words of a line were heard in the latest take. Whatever comes too late is dropped. */
export function useTakeCheck(line: string, onChecked: (result: ShadowingCheckResult) => void) {
  const [check, setCheck] = useState<TakeCheck>({ status: 'idle' });
  const latest = useRef(0);
  useEffect(
    () => () => {
      // No number handed out earlier can equal Infinity, so a pending run ends silently.
      latest.current = Infinity;
    },
    [],
  );

  const run = async (uri: string, takeMs: number) => {
    if (!line.trim()) return;
    const own = ++latest.current;
    const since = Date.now();
    setCheck({ status: 'checking' });
    const end = (outcome: ShadowingCheckResult['outcome'], match?: ShadowingMatch, latencyMs = Date.now() - since) => {
      // For 'heard' the state was already set with its text and match.
      if (outcome !== 'heard') setCheck({ status: outcome });
      const matched = outcome === 'heard' ? (match?.matched ?? 0) : 0;
      onChecked({ outcome, matched, total: match?.total ?? 0, takeMs, latencyMs });
    };
    try {
      const { base64, format } = await readSoundFile(uri);
      if (latest.current !== own) return;
      if (base64.length > LONGEST_BASE64) {
        // Nothing was sent, so the reported wait is 0.
        end('too_long', undefined, 0);
        return;
      }
      const heardText = tidyTranscript(await transcribeSpeech({ audioBase64: base64, format, hintWords: [] }));
      if (latest.current !== own) return;
      // Matched before the test for empty text, so that an empty result can still report the
      // total.
      const match = matchShadowing(line, heardText);
      if (heardText === '') {
        end('empty', match);
        return;
      }
      setCheck({ status: 'done', heardText, match });
      if (match.total > 0 && match.matched === match.total) haptics.success();
      end('heard', match);
    } catch (error) {
      // A stale run drops its error too, and reports nothing.
      if (latest.current === own) end(failureOf(error));
    }
  };

  return {
    check,
    run: (uri: string, takeMs: number) => void run(uri, takeMs),
    forget() {
      latest.current += 1;
      setCheck({ status: 'idle' });
    },
  };
}

function failureOf(error: unknown): 'quota' | 'offline' | 'failed' {
  // Status 403 is read as a used-up quota; other HTTP errors end as 'failed' unless they count as
  // network errors.
  if (error instanceof HttpError && error.response?.status === 403) return 'quota';
  return isNetworkError(error) ? 'offline' : 'failed';
}
