/*
 * Turns the route's parameters into one mission and shows the part that belongs to its current
 * step. The outer component settles whether there is a node at all; the inner one holds the refs,
 * the video player and the run, and hands them to the component that matches `step`. The toast and
 * word sheet hosts stay mounted beside the steps, so each step reaches the same ones. Until the
 * run is open only a spinner is drawn.
 */
import { useLocalSearchParams } from 'expo-router';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { ToTabs } from '@/shell/routing/ToTabs';
import { usePathTheme } from '@/shell/theme/pathTheme';
import { PathWordSheetHost, type PathWordSheetHandle } from '@/subtitles/ui/PathWordSheetHost';
import { useWidgetPrompt } from '@/widget/data/widgetPrompt';
import { NokWidgetSheet } from '@/widget/ui/NokWidgetSheet';
import { readMissionPlace, type MissionPlace } from '../../model/missionFlow';
import { PATH_TAB_HREF } from '../../model/pathHrefs';
import { usePathClipVideo, type PathClipPlayerHandle } from '../clip/PathClipPlayer';
import { PathScreenHeader } from '../kit/PathScreenHeader';
import { PathToastHost, type PathToastHandle } from '../kit/PathToastHost';
import { GuessesKept, GuessesLocked } from './MissionGuesses';
import { MissionLearnStep } from './MissionLearnStep';
import { MissionListening } from './MissionListening';
import { MissionResult } from './MissionResult';
import { useMission } from './useMission';

/** The daily mission: guess what a film scene is about, practise with it, and hear it again. */
export function PathMissionScreen() {
  const place = readMissionPlace(useLocalSearchParams());
  // A missing or empty node id ends here, before `Mission` and its hooks run, so everything below
  // can count on having one.
  if (!place.nodeId) return <ToTabs tab={PATH_TAB_HREF} />;
  // The next clip of a step opens on the same route: it begins afresh.
  return <Mission key={place.nodeId} place={place} />;
}

function Mission({ place }: { place: MissionPlace }) {
  const { t } = useTranslation();
  const { background, gold } = usePathTheme();
  const toasts = useRef<PathToastHandle>(null);
  const clip = useRef<PathClipPlayerHandle>(null);
  const words = useRef<PathWordSheetHandle>(null);
  const player = usePathClipVideo();
  const { bottom } = useSafeAreaInsets();
  const widgetOffer = useWidgetPrompt('challenge');
  // The run gets the refs themselves and not their contents: the toast host is mounted only once
  // `run.isOpen` is true, so `toasts.current` has to be read at the moment of use.
  const run = useMission(place, { toasts, clip, checkWidgetPrompt: widgetOffer.check });

  // This return must stay below all the hooks, since React needs the same hooks in the same order
  // on every render.
  if (!run.isOpen) {
    return (
      <View style={[styles.loading, { backgroundColor: background }]}>
        <ActivityIndicator size="large" color={gold} />
      </View>
    );
  }
  const { step, attempt, learn } = run.mission;
  // Playing and answering within a phase render the same keyed element, so its local state
  // survives the move between them.
  const listening = { run, player, clip, toasts };
  // Zero is a real start, so the sheet below tests the type and not the truthiness: 0 gives second
  // 0, 12900 gives 12, and no number gives null.
  const startMs = attempt?.clip.startMs;
  return (
    <View style={[styles.screen, { backgroundColor: background }]}>
      <PathScreenHeader title={t('path.missionToday')} onBack={run.leave} />
      {(step === 'pre_playing' || step === 'pre_answering') && (
        <MissionListening key="pre" phase="pre" {...listening} />
      )}
      {step === 'pre_retry' && <GuessesKept run={run} />}
      {step === 'pre_result' && <GuessesLocked run={run} />}
      {step === 'learn' && <MissionLearnStep {...listening} words={words} />}
      {(step === 'post_playing' || step === 'post_answering') && (
        <MissionListening key="post" phase="post" {...listening} />
      )}
      {step === 'result' && <MissionResult run={run} toasts={toasts} leaveResult={widgetOffer.leave} />}
      <PathToastHost ref={toasts} />
      <PathWordSheetHost
        ref={words}
        videoId={attempt?.clip.videoId}
        videoTimestamp={typeof startMs === 'number' ? Math.floor(startMs / 1000) : null}
        lines={learn?.cues.map(({ text }) => text) ?? null}
      />
      {widgetOffer.sheet && <NokWidgetSheet {...widgetOffer.sheet} bottomInset={bottom} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
