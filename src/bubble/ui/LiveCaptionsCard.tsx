/*
 * Shows the live captions feature and, where Android is recent enough, the ways to get speech
 * recognition onto the phone. The card itself holds no state: the two hooks in `Engines` supply
 * the status of the system pack and of the local model, and the boxes below are chosen from those
 * values. Presses go back through the functions those hooks return, `download` for the pack and
 * `act` for the model, and the changed status then selects another box. Both kinds of engine are
 * drawn by the same `Engine` box.
 */
import Captions from 'lucide-react-native/icons/captions';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Download from 'lucide-react-native/icons/download';
import Hand from 'lucide-react-native/icons/hand';
import MousePointerClick from 'lucide-react-native/icons/mouse-pointer-click';
import Pause from 'lucide-react-native/icons/pause';
import Play from 'lucide-react-native/icons/play';
import X from 'lucide-react-native/icons/x';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { ActivityIndicator, Pressable, View, useWindowDimensions } from 'react-native';
import { androidApiLevel } from '@/platform/androidVersion';
import type { LocalModelState } from '@/platform/nokaBubbleTypes';
import { AppText } from '@/shell/kit/AppText';
import { Card } from '@/shell/kit/Card';
import type { KitIcon } from '@/shell/kit/icon';
import { MainButton } from '@/shell/kit/MainButton';
import { ProgressBar } from '@/shell/kit/ProgressBar';
import { useColors } from '@/shell/theme/useColors';
import type { LocalModelAction } from '../data/bubbleAnalytics';
import { useCaptionPack } from '../data/useCaptionPack';
import { useLocalModel } from '../data/useLocalModel';
import { IconLine } from './IconLine';
import { LiveCaptionsDemo } from './LiveCaptionsDemo';

/**
 * Below this level `Engines` isn't mounted, so neither of its hooks runs and the card ends with a
 * note instead.
 */
const CAPTIONS_FROM_API = 29;
/**
 * On levels 29 to 32 the pack hook is still called, as hooks must be, but with `false`, and the
 * local model is the only engine offered.
 */
const PACK_FROM_API = 33;

/** Presents live captions, and gets the learner what recognises speech on their phone. */
export function LiveCaptionsCard() {
  const { t } = useTranslation();
  // The demo takes the window width less 72, up to 320: a 360 wide window gives 288, and from 392
  // on it stays at 320.
  const { width } = useWindowDimensions();
  const { primary } = useColors();
  return (
    <Card className="gap-4">
      <View className="flex-row items-center gap-2">
        <Captions size={22} color={primary} />
        <AppText accessibilityRole="header" className="shrink text-lg font-bold">
          {t('bubble.captionsTitle')}
        </AppText>
        <Pill text={t('bubble.captionsNew')} />
      </View>
      <AppText className="text-sm leading-6 text-noka-text-secondary">{t('bubble.captionsBody')}</AppText>
      <LiveCaptionsDemo width={Math.min(width - 72, 320)} />
      <View className="gap-2">
        <IconLine icon={Hand} text={t('bubble.captionsStep1')} />
        <IconLine icon={Captions} text={t('bubble.captionsStep2')} />
        <IconLine icon={MousePointerClick} text={t('bubble.captionsStep3')} />
      </View>
      {androidApiLevel() >= CAPTIONS_FROM_API ? (
        <Engines />
      ) : (
        <AppText className="text-xs text-noka-text-secondary">{t('bubble.captionsNeeds10')}</AppText>
      )}
    </Card>
  );
}

/** The system's own English pack where there is one, and the app's model, which runs on every phone. */
function Engines() {
  const { t } = useTranslation();
  const canHavePack = androidApiLevel() >= PACK_FROM_API;
  const pack = useCaptionPack(canHavePack);
  const model = useLocalModel(true);
  // The phone's level and the pack's own status can each rule the pack out. The result picks the
  // note shown in its place and the wording of the model's box.
  const isModelAlone = !canHavePack || pack.status === 'unsupported';
  // An installed pack hides the model's box only while the model is `none`. A model that is
  // installed, downloading or paused keeps its box, since that is where it can be deleted, resumed
  // or cancelled.
  const isPackInstalled = pack.status === 'installed';
  return (
    <View className="gap-3">
      <AppText accessibilityRole="header" className="text-sm font-semibold">
        {t('bubble.captionsEngineTitle')}
      </AppText>
      {isModelAlone ? (
        <AppText className="text-sm leading-6 text-noka-text-secondary">
          {t('bubble.captionsGoogleUnsupported')}
        </AppText>
      ) : isPackInstalled ? (
        <Engine icon={CircleCheck} tone="success" body={t('bubble.captionsGoogleReady')} />
      ) : (
        <PackDownload pack={pack} />
      )}
      {model.state.status !== 'unsupported' && (!isPackInstalled || model.state.status !== 'none') && (
        <LocalModelRow model={model.state} isAlone={isModelAlone} act={model.act} />
      )}
    </View>
  );
}

/**
 * Drawn for a pack that is neither unsupported nor installed. Waiting swaps the icon for a
 * spinner, changes title and body and drops the badge, but the button stays so that the request
 * can be repeated.
 */
function PackDownload({ pack }: { pack: ReturnType<typeof useCaptionPack> }) {
  const { t } = useTranslation();
  // `isWaiting` and `isRequested` are separate: a pack that was already pending when the card
  // opened shows the downloading text, yet its button still has the first-time label.
  const { status, isWaiting, isRequested, download } = pack;
  return (
    <Engine
      icon={isWaiting ? 'busy' : Download}
      tone="primary"
      title={t(isWaiting ? 'bubble.captionsGoogleDownloading' : 'bubble.captionsGoogleTitle')}
      badge={isWaiting ? undefined : t('bubble.captionsGoogleBadge')}
      body={t(isWaiting ? 'bubble.captionsGoogleDownloadingBody' : 'bubble.captionsGoogleBody')}
    >
      {(status === 'missing' || status === 'pending') && (
        <MainButton
          icon={Download}
          label={t(isRequested ? 'bubble.captionsGoogleDownloadAgain' : 'bubble.captionsGoogleDownload')}
          onPress={download}
        />
      )}
    </Engine>
  );
}

/**
 * Maps the reason a download stopped to its message. `as const` keeps the translation keys as
 * literal types, and the lookup needs an entry for each error the model can report.
 */
const PAUSE_NOTES = { network: 'bubble.captionsLocalNetworkError', failed: 'bubble.captionsLocalFailed' } as const;
/**
 * Counts in decimal megabytes, rounded to whole ones: 62,500,000 bytes become 63, and anything
 * under 500,000 becomes 0.
 */
const toMb = (bytes: number) => Math.round(bytes / 1_000_000);

interface LocalModelRowProps {
  model: LocalModelState;
  /** The phone has nothing else that recognises speech. */
  isAlone: boolean;
  /**
   * The row only names the action. The next status arrives through `model`, so nothing is changed
   * here ahead of it.
   */
  act: (action: LocalModelAction) => void;
}

/**
 * Chooses between three layouts: installed with a delete link, `none` with a download button, and
 * otherwise progress with pause or resume plus cancel. `Engines` filters out `unsupported` before
 * this is drawn.
 */
function LocalModelRow({ model, isAlone, act }: LocalModelRowProps) {
  const { t } = useTranslation();
  const { status, downloaded, total, error } = model;
  // Used in the body, the button label and the progress text, so all three show the same rounded
  // size.
  const size = toMb(total);
  const title = t('bubble.captionsLocalTitle');
  if (status === 'installed')
    return (
      <Engine icon={CircleCheck} tone="success" title={title} body={t('bubble.captionsLocalReady')}>
        <Pressable
          accessibilityRole="button"
          hitSlop={10}
          onPress={() => act('delete')}
          className="self-end active:opacity-60"
        >
          <AppText className="text-xs text-noka-text-secondary underline">{t('bubble.captionsLocalDelete')}</AppText>
        </Pressable>
      </Engine>
    );
  // From here on, a status that is neither `none` nor `downloading` is treated as paused, with an
  // error message if there is one. An unknown total of 0 gives an empty bar instead of a division
  // by zero.
  const isDownloading = status === 'downloading';
  return (
    <Engine
      icon={isDownloading ? 'busy' : Download}
      title={title}
      body={t(isAlone ? 'bubble.captionsLocalBodyOnly' : 'bubble.captionsLocalBody', { size })}
    >
      {status === 'none' ? (
        <MainButton
          icon={Download}
          label={t('bubble.captionsLocalDownload', { size })}
          onPress={() => act('download')}
        />
      ) : (
        <>
          <ProgressBar fraction={total > 0 ? downloaded / total : 0} height={6} />
          <AppText className="text-xs text-noka-text-secondary">
            {t('bubble.captionsLocalProgress', { done: toMb(downloaded), total: size })}
          </AppText>
          {!isDownloading && (
            <AppText className={`text-sm leading-6 ${error ? 'text-[#b91c1c] dark:text-[#fecaca]' : ''}`}>
              {t(error ? PAUSE_NOTES[error] : 'bubble.captionsLocalPaused')}
            </AppText>
          )}
          {isDownloading ? (
            <MainButton icon={Pause} label={t('bubble.captionsLocalPause')} onPress={() => act('pause')} />
          ) : (
            <MainButton icon={Play} label={t('bubble.captionsLocalResume')} onPress={() => act('resume')} />
          )}
          <MainButton kind="secondary" icon={X} label={t('bubble.captionsLocalCancel')} onPress={() => act('cancel')} />
        </>
      )}
    </Engine>
  );
}

interface EngineProps {
  /** A spinner in its place while the phone is at work. */
  icon: KitIcon | 'busy';
  /**
   * Without a tone the box gets the faint outline and the icon keeps the primary colour; `success`
   * changes both border and icon.
   */
  tone?: 'primary' | 'success';
  title?: string;
  /**
   * Drawn beside the title, so a badge without a title doesn't appear.
   */
  badge?: string;
  body: string;
  /**
   * Placed below the text across the full width of the box: buttons, progress or the delete link.
   */
  children?: ReactNode;
}

/** The box of one recogniser: what it is, and what can be done with it. */
function Engine({ icon: Icon, tone, title, badge, body, children }: EngineProps) {
  const colors = useColors();
  // Full class names are written out rather than assembled from the tone, because Tailwind finds
  // classes by scanning the source text.
  const border = { primary: 'border-noka-primary', success: 'border-noka-status-success/60' };
  return (
    <View className={`gap-3 rounded-2xl border p-3.5 ${tone ? border[tone] : 'border-noka-surface-outlineVariant/60'}`}>
      <View className="flex-row gap-3">
        <View aria-hidden className="w-[22px] items-center pt-0.5">
          {Icon === 'busy' ? (
            <ActivityIndicator size="small" color={colors.primary} />
          ) : (
            <Icon size={20} color={tone === 'success' ? colors.success : colors.primary} />
          )}
        </View>
        <View className="flex-1 gap-1">
          {title && (
            <View className="flex-row flex-wrap items-center gap-2">
              <AppText className="shrink text-sm font-semibold">{title}</AppText>
              {badge && <Pill text={badge} />}
            </View>
          )}
          <AppText className="text-sm leading-6 text-noka-text-secondary">{body}</AppText>
        </View>
      </View>
      {children}
    </View>
  );
}

const Pill = ({ text }: { text: string }) => (
  <View className="rounded-full bg-noka-primary/15 px-2.5 py-0.5">
    <AppText className="text-xs font-semibold text-noka-text-gold">{text}</AppText>
  </View>
);
