/*
 * Fetches the prompt for a placement, waits until the screen has been in front for two seconds,
 * then shows it through NokPeek and records what becomes of it. `useCandidate` says what could be
 * shown; an effect starts the delay, and `show` copies the candidate into `current`, which holds
 * until the peek has gone. Prompts from the backend are reported there, the app's own invitation
 * is booked in its local store, and analytics hears of both. `usePromptRun` is shared by the
 * hosts, so a prompt in one stops the others.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { router, type Href } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import type { StyleProp, ViewStyle } from 'react-native';
import { create } from 'zustand';
import type { NokPrompt } from '@/api/shapes/nokPrompts';
import { useAuthStore } from '@/core/session/authStore';
import { PATH_TAB_HREF } from '@/path/model/pathHrefs';
import { useInFront } from '@/shell/routing/useInFront';
import { pickBubblePrompt, useBubblePromptStore } from '../data/bubblePrompt';
import { analyticsProps, nokPromptAnalytics } from '../data/nokPromptAnalytics';
import { fetchNokPrompt, nokPromptQueryKey, reportNokPromptEvent } from '../data/nokPromptRequests';
import { isLocalNokPrompt } from '../model/nokPrompt';
import { NokPeek } from './NokPeek';

interface NokPromptHostProps {
  placement: string;
  enabled?: boolean;
  style?: StyleProp<ViewStyle>;
}

const SHOW_DELAY_MS = 2000;
/**
 * Thirty minutes.
 */
const FRESH_MS = 1_800_000;

/** One prompt a run is enough, wherever it came up. */
export const usePromptRun = create(() => ({ hasShown: false }));

/**
 * Lets Nok bring the prompt that is due at this placement, once the screen around it has been in front for a moment. It
 * goes with its learner: the screen below stays for whoever comes next.
 */
export function NokPromptHost(props: NokPromptHostProps) {
  const learner = useAuthStore((state) => state.user?.id);
  // A new key makes React throw away the old learner's state, running timer included. The run
  // store lies outside, so a change of learner does not allow a second prompt.
  return <LearnersPrompt key={learner} {...props} />;
}

function LearnersPrompt({ placement, enabled = true, style }: NokPromptHostProps) {
  const queryClient = useQueryClient();
  const isActive = useInFront();
  const hasShown = usePromptRun((run) => run.hasShown);
  const candidate = useCandidate(placement, enabled && !hasShown);
  const [current, setCurrent] = useState<NokPrompt | null>(null);
  const [isVisible, setVisible] = useState(false);
  // NokPeek calls `onClose` after the button as well; this tells a click from a dismissal.
  const isClicked = useRef(false);

  // An effect event sees the latest candidate when the timer fires, without being a dependency
  // that would restart the delay.
  const show = useEffectEvent(() => {
    if (!candidate) return;
    usePromptRun.setState({ hasShown: true });
    isClicked.current = false;
    setCurrent(candidate);
    setVisible(true);
    if (isLocalNokPrompt(candidate)) useBubblePromptStore.getState().shown();
    else reportNokPromptEvent(candidate.id, 'shown');
    nokPromptAnalytics.shown(analyticsProps(candidate));
  });
  const candidateId = candidate?.id;
  // Losing the front clears the timer, and coming back starts the full delay again. The effect
  // goes by the id, so a new object for the same prompt does not.
  const isDue = enabled && isActive && !hasShown && !current && candidateId !== undefined;
  useEffect(() => {
    if (!isDue) return;
    const timer = setTimeout(show, SHOW_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isDue, candidateId]);

  if (!current) return null;
  const answer = (event: 'clicked' | 'dismissed') => {
    if (isLocalNokPrompt(current)) useBubblePromptStore.getState().finish();
    else reportNokPromptEvent(current.id, event);
    nokPromptAnalytics[event](analyticsProps(current));
  };
  return (
    <NokPeek
      visible={isVisible}
      message={current.message}
      button={{
        label: current.buttonLabel,
        onPress: () => {
          isClicked.current = true;
          answer('clicked');
          const href = hrefFor(current);
          if (href) router.push(href);
        },
      }}
      onClose={() => {
        if (!isClicked.current) answer('dismissed');
        // Only hides him: `current` must stay until `onHidden`, or the peek would vanish without
        // ducking out.
        setVisible(false);
      }}
      onHidden={() => {
        setCurrent(null);
        // Null is a valid answer meaning no prompt, so the cache does not offer the one just shown
        // again.
        queryClient.setQueryData(nokPromptQueryKey(placement), null);
      }}
      paused={!isActive}
      style={style}
    />
  );
}

/** The backend's prompt, or on the home screen the app's own invitation when the backend has none. */
function useCandidate(placement: string, isWanted: boolean): NokPrompt | null {
  const { t } = useTranslation();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data, isPending, isFetching } = useQuery({
    queryKey: nokPromptQueryKey(placement),
    queryFn: ({ signal }) => fetchNokPrompt(placement, signal),
    enabled: isWanted && isAuthenticated,
    staleTime: FRESH_MS,
    retry: false,
  });
  const bubblePrompt = useBubblePromptStore();
  // A prompt this app cannot follow is dropped, and the invitation does not step in for it.
  if (data) return hrefFor(data) ? data : null;
  // The invitation waits for a settled answer and for its stored counts. A signed-out learner's
  // query stays pending, so none comes; a failed fetch counts as no prompt.
  if (placement !== 'home' || isPending || isFetching || !bubblePrompt.hasHydrated) return null;
  return pickBubblePrompt(bubblePrompt, { message: t('bubble.promptMessage'), buttonLabel: t('bubble.promptButton') });
}

/** Where a prompt leads; nothing when its target is unknown or incomplete. */
function hrefFor({ target: { kind, id } }: NokPrompt): Href | null {
  if (kind === 'path') return PATH_TAB_HREF;
  if (kind === 'bubble') return '/bubble';
  if (!id || (kind !== 'series' && kind !== 'video')) return null;
  // Targets say `video` where the route says `movie`.
  return { pathname: '/media/[kind]/[id]', params: { kind: kind === 'series' ? 'series' : 'movie', id } };
}
