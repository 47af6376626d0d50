import { playerFunnelAnalytics } from '@/core/analytics/playerFunnelAnalytics';
import { perfSpanStart } from '@/core/perf';
import type { FlashcardFormValues } from '@/leitner/model/flashcardForm';
import type { SceneLine } from '@/leitner/data/sceneLines';
import type { LeitnerAddWordInput } from '@/leitner/model/leitnerWord';
import { pickSceneCue } from '@/leitner/model/sceneCue';
import { scheduleOnIdle } from '@/platform/idle';
import type { VideoPlayer } from '@/platform/videoPlayerTypes';
import type { SubtitleCue } from '../model/cue';
import { buildExplainContext, resolveCueIndexForContext } from '../model/explainContext';
import { patchFromHybridTranslation } from '../model/hybridTranslation';
import { entityOfSelection } from '../model/selectedEntity';
import { wordPageOf, type SubtitleEntity } from '../model/subtitleEntity';
import type { WordSelection } from '../model/wordSelection';
import { useAiScholarSheetStore } from './aiScholarSheetStore';
import { translate } from './hybridTranslation';
import { usePortraitPlayerStore } from './portraitPlayerStore';
import { closeCardDialog, onAddAiScholarToLeitner, saveLookedUpWord } from './saveLookedUpWord';
import { getCachedWordDefinition, preHydrateCueWords, setCachedWordDefinition } from './wordDefinitions';
import { useWordSheetStore } from './wordSheetStore';

export interface PlayerWordActionsOptions {
  player: VideoPlayer;
  /** Stops the film in a way that its followers hear of. */
  bridge: {
    getIsPlayerPlayingSafely(): boolean;
    play(): void;
    pauseAndFlushSafely(): boolean;
    flushPlaybackFromPlayer(): void;
    noteChoice(): void;
  };
  /** The line under the playhead, -1 when there is none. */
  getActiveCueIndex: () => number;
  subscribeActiveCue: (listener: () => void) => () => void;
  videoId: string;
  analyticsSource: 'player' | 'daily_scene' | 'onboarding';
  sceneId?: string | null;
  /** Where the clip that plays begins in its film. */
  sceneTimeOffsetMs?: number;
  /** Whenever the learner comes back to the screen. */
  pauseOnFocus?: boolean;
  /** After every press of the card dialog's button; the id is null when no card was made. */
  onCardSaved?: (card: { word: string; leitnerRowId: string | null }) => void;
}

interface Surroundings extends PlayerWordActionsOptions {
  addWord: (input: LeitnerAddWordInput) => Promise<string | null>;
  /** Remembers the line that a card was saved from, so that reviews show its scene. */
  storeScene: (cardId: string, line: SceneLine) => void;
  openPage: (page: ReturnType<typeof wordPageOf>) => void;
}

const sheet = useWordSheetStore.getState;
const explanation = useAiScholarSheetStore.getState;
const lines = () => usePortraitPlayerStore.getState().cues;

/** What happens in the player when the learner selects words, and when the film stops and goes on around it. */
export class PlayerWordActions {
  /** The film was playing when the learner turned to a word. */
  private resumeOnClose = false;
  /** Whose page the learner has gone to: its sheet is there again afterwards. */
  private wordLeft: SubtitleEntity | null = null;
  /** The line that the learner asks about: when it was touched as it ended, the film is in the next one by now. */
  private askedCue: SubtitleCue | null = null;
  /** The number of the newest lookup: what older ones find comes too late. */
  private lookupGeneration = 0;

  constructor(private surroundings: Surroundings) {}

  /** With each render of the screen. */
  update(surroundings: Surroundings): void {
    this.surroundings = surroundings;
  }

  /** Prepares the words of each line as it comes up, until the screen goes. */
  readonly start = (): (() => void) => {
    let seen = -1;
    const prepare = () => {
      const index = this.surroundings.getActiveCueIndex();
      const cue = lines()[index];
      if (cue && index !== seen) scheduleOnIdle(() => preHydrateCueWords(cue));
      seen = index;
    };
    prepare();
    const stop = this.surroundings.subscribeActiveCue(prepare);
    return () => {
      stop();
      this.lookupGeneration += 1;
      sheet().reset();
      explanation().reset(); // else the next film opens with this one's explanation
    };
  };

  /** When the learner comes (back) to the screen; what it returns, when they leave it. */
  readonly untilBlur = (): (() => void) => {
    const { bridge, pauseOnFocus = true } = this.surroundings;
    if (pauseOnFocus) bridge.pauseAndFlushSafely();
    if (this.wordLeft) {
      // Another film that was opened from there has emptied the sheet.
      const entity = sheet().selectedSubtitleEntity ?? { ...this.wordLeft, dictionaryLookupPending: false };
      this.wordLeft = null;
      useWordSheetStore.setState({ selectedSubtitleEntity: entity, open: true });
    }
    return () => {
      this.resumeOnClose = false;
    };
  };

  readonly openWordDetails = (selection: WordSelection): void => {
    perfSpanStart('tap_to_popup');
    const entity = entityOfSelection(selection, getCachedWordDefinition);
    if (!entity) return;
    this.askedCue = selection.cue;
    this.surroundings.bridge.noteChoice();
    const wasPlaying = this.surroundings.bridge.pauseAndFlushSafely();
    if (!sheet().open) this.resumeOnClose ||= wasPlaying;
    if (selection.selectionSource === 'pan') {
      this.openAiScholarRequest(entity.originalText, selection.cue);
      return;
    }
    const { groupId = null } = selection;
    useWordSheetStore.setState({ selectedGroupId: groupId, selectedSubtitleEntity: entity, open: true });
    playerFunnelAnalytics.wordTapped(this.place());
    if (entity.dictionaryLookupPending) {
      const lookup = ++this.lookupGeneration;
      scheduleOnIdle(() => void this.completeEntity(selection, lookup));
    }
  };

  private async completeEntity({ phrase, tokenIndices, cue }: WordSelection, lookup: number): Promise<void> {
    const isSentence = tokenIndices.length > 1 || /\s/.test(phrase.trim());
    const result = await translate({ text: phrase, isSentence, contextSentence: cue.text }).catch(() => null);
    if (lookup !== this.lookupGeneration) return;
    sheet().patchSelectedSubtitleEntity((entity) => {
      if (entity.originalText !== phrase) return entity;
      return result ? patchFromHybridTranslation(entity, result) : { ...entity, dictionaryLookupPending: false };
    });
    if (result?.details && !isSentence) setCachedWordDefinition(phrase, result.details);
  }

  /** A word or phrase that was pressed in the word sheet. */
  readonly onLookupWord = (text: string): void => {
    const phrase = text.trim();
    if (!phrase) return;
    const cue = this.currentCue() ?? looseCue(sheet().selectedSubtitleEntity?.contextSentence ?? phrase);
    this.openWordDetails({ phrase, cue, tokenIndices: [0] });
  };

  readonly onCloseWordDefinition = (): void => {
    closeSheet();
    this.wordLeft = null;
    this.resume();
  };

  /** Leaves for the word's own page. The sheet is there again when the learner comes back, and the film still waits. */
  readonly onOpenFullDetails = (): void => {
    const entity = sheet().selectedSubtitleEntity;
    if (!entity?.originalText) return;
    closeSheet();
    this.surroundings.bridge.pauseAndFlushSafely();
    this.resumeOnClose = false;
    this.wordLeft = entity;
    this.surroundings.openPage(wordPageOf(entity));
  };

  readonly onAddToLeitner = (): void => {
    if (sheet().selectedSubtitleEntity?.originalText) sheet().setAddFlashcardModalOpen(true);
  };

  readonly closeAddFlashcardModal = (): void => sheet().setAddFlashcardModalOpen(false);

  readonly submitAddFlashcard = async (values: FlashcardFormValues): Promise<void> => {
    const entity = sheet().selectedSubtitleEntity;
    const word = entity?.originalText.trim();
    if (!entity || !word) return;
    const id = await this.save(entity, word, values).catch(() => null);
    if (id) {
      playerFunnelAnalytics.flashcardSaved(this.place());
      if (closeCardDialog(entity)) this.onCloseWordDefinition();
    }
    this.surroundings.onCardSaved?.({ word, leitnerRowId: id });
  };

  private async save(entity: SubtitleEntity, selected: string, values: FlashcardFormValues): Promise<string | null> {
    const { player, videoId, sceneTimeOffsetMs = 0, addWord, storeScene } = this.surroundings;
    const word = entity.word?.trim() || selected;
    const nowMs = Math.max(0, Math.round(player.currentTime * 1000));
    const cue = pickSceneCue(lines(), nowMs / 1000, entity.contextSentence ?? null, word);
    const videoTimestamp = Math.round((nowMs + sceneTimeOffsetMs) / 1000);
    const id = await saveLookedUpWord(addWord, entity, values, { word, videoId, videoTimestamp });
    if (id && cue) {
      const { startMs, endMs, text, textFa } = cue;
      storeScene(id, { startMs: startMs + sceneTimeOffsetMs, endMs: endMs + sceneTimeOffsetMs, text, textFa });
    }
    return id;
  }

  /** Has the AI explain what the word sheet shows. */
  readonly openAiScholarFromWordSheet = (): void => {
    const { originalText = '', contextSentence } = sheet().selectedSubtitleEntity ?? {};
    const phrase = originalText.trim();
    if (!phrase) return;
    const cue = this.currentCue() ?? lines().find(({ text }) => text === contextSentence);
    closeSheet();
    this.surroundings.bridge.pauseAndFlushSafely();
    this.openAiScholarRequest(phrase, cue ?? looseCue(contextSentence ?? phrase));
  };

  private openAiScholarRequest(phrase: string, cue: SubtitleCue): void {
    const cues = lines();
    const index = resolveCueIndexForContext(cues, cue, this.currentIndex());
    const context = buildExplainContext(cues, index);
    explanation().setRequest({ selectedPhrase: phrase.trim(), context, cueText: cue.text });
  }

  readonly closeAiScholar = (): void => {
    this.closeAiScholarWithoutResume();
    this.resume();
  };

  readonly closeAiScholarWithoutResume = (): void => {
    explanation().reset();
    sheet().setSelectedGroupId(null);
  };

  readonly onAddAiScholarToLeitner = onAddAiScholarToLeitner;

  readonly togglePlay = (): void => {
    const { player, bridge } = this.surroundings;
    const plays = !bridge.getIsPlayerPlayingSafely();
    if (plays) bridge.play();
    else player.pause();
    bridge.flushPlaybackFromPlayer();
    // Closing a sheet, this one or the next, must not undo what the learner wants.
    this.resumeOnClose = plays && sheet().open;
  };

  /** When a finger starts to select words, or something covers the film for a moment. */
  readonly pauseVideoForSelection = (): void => {
    this.surroundings.bridge.noteChoice();
    if (this.surroundings.bridge.pauseAndFlushSafely()) this.resumeOnClose = true;
  };

  /** Under a sheet the film waits on: a phone tells late of a scroll that has ended, after the word that it led to. */
  readonly resumePlaybackAfterSelectionPause = (): void => {
    if (!sheet().open && !explanation().open) this.resume();
  };

  private resume(): void {
    const { player, bridge } = this.surroundings;
    if (this.resumeOnClose) {
      player.play();
      bridge.flushPlaybackFromPlayer();
    }
    this.resumeOnClose = false;
  }

  private currentCue(): SubtitleCue | undefined {
    return lines()[this.currentIndex()];
  }

  private currentIndex(): number {
    const asked = lines().findIndex((cue) => cue === this.askedCue);
    return asked === -1 ? this.surroundings.getActiveCueIndex() : asked;
  }

  private place() {
    const { analyticsSource, videoId, sceneId } = this.surroundings;
    return { source: analyticsSource, videoId, sceneId };
  }
}

const closeSheet = () =>
  useWordSheetStore.setState({ open: false, selectedGroupId: null, addFlashcardModalOpen: false });

/** A line for words that stand in none. */
const looseCue = (text: string): SubtitleCue => ({
  index: -1,
  startMs: 0,
  endMs: 0,
  text,
  vocabTokenIndices: [],
  enrichedData: { collocations: [], idioms: [] },
});
