/*
 * Collects a request for a film, an idea or a complaint and sends it to the backend, with a
 * Telegram panel below as another way. The screen owns the draft and remembers which kind was sent
 * last; that kind decides between the form and the thanks. `Form` edits the draft through
 * callbacks, checks it, sends it and reports success upwards. Someone who is not signed in gets a
 * card leading to sign-in in place of the form, but still sees the Telegram panel.
 */
import { useRouter } from 'expo-router';
import Check from 'lucide-react-native/icons/check';
import Film from 'lucide-react-native/icons/film';
import Lightbulb from 'lucide-react-native/icons/lightbulb';
import MessageSquareWarning from 'lucide-react-native/icons/message-square-warning';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Pressable, View } from 'react-native';
import { usePostApiV1Feedback } from '@/api/feedback';
import { HttpError } from '@/core/http/httpError';
import { useAuthStore } from '@/core/session/authStore';
import { VERSION_NAME } from '@/platform/appInfo';
import { AppText } from '@/shell/kit/AppText';
import { Banner } from '@/shell/kit/Banner';
import { Card } from '@/shell/kit/Card';
import { Chip } from '@/shell/kit/Chip';
import { Emblem } from '@/shell/kit/Emblem';
import { GlassInput } from '@/shell/kit/GlassInput';
import type { KitIcon } from '@/shell/kit/icon';
import { MainButton } from '@/shell/kit/MainButton';
import { Screen, ScreenBody } from '@/shell/kit/Screen';
import { ScreenHeader } from '@/shell/kit/ScreenHeader';
import { useAppFontFamily } from '@/shell/theme/appFonts';
import { useColors } from '@/shell/theme/useColors';
import { feedbackAnalytics, useSupportTelegram } from '../data/feedback';
import {
  FEEDBACK_AREAS,
  FEEDBACK_KINDS,
  FEEDBACK_MEDIA_KINDS,
  missingFeedbackField,
  toFeedbackBody,
  type FeedbackForm,
  type FeedbackKind,
} from '../model/feedback';
import { AuthDivider } from './AuthDivider';
import { TelegramPanel } from './TelegramPanel';
import { useOneAtATime } from '@/core/useOneAtATime';

/**
 * Given to the inputs as `maxLength`, so longer text cannot be typed in the first place.
 */
const LONGEST = { title: 255, message: 2_000 };

/**
 * `words` picks the translation keys of the message field: 'idea' leads to `feedback.ideaLabel`
 * and `feedback.ideaPlaceholder`. A new feedback kind does not compile until it has an entry here.
 */
const KINDS: Record<FeedbackKind, { icon: KitIcon; words: 'why' | 'idea' | 'complaint' }> = {
  movie_request: { icon: Film, words: 'why' },
  suggestion: { icon: Lightbulb, words: 'idea' },
  complaint: { icon: MessageSquareWarning, words: 'complaint' },
};

/** Where a learner asks for a film, has an idea or complains; the support channel is open to everybody. */
export function FeedbackScreen() {
  const { t } = useTranslation();
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const telegram = useSupportTelegram();
  // Null shows the form, and a kind shows the thanks worded for it. "Send another" sets it back to
  // null.
  const [sentKind, setSentKind] = useState<FeedbackKind | null>(null);
  // Held here and not in `Form`, because `Form` is unmounted while the thanks are shown. The
  // chosen kind, media kind and area are therefore still there for the next message.
  const [form, setForm] = useState<FeedbackForm>({
    kind: 'movie_request',
    title: '',
    mediaKind: 'movie',
    area: 'player',
    message: '',
  });

  function showSent(kind: FeedbackKind) {
    setSentKind(kind);
    // Only the written texts are emptied; the choices stay for a learner who sends another.
    setForm({ ...form, title: '', message: '' });
  }

  return (
    <Screen avoidsKeyboard>
      <ScreenHeader title={t('feedback.title')} backLabel={t('details.accessibility.back')} />
      <ScreenBody>
        {sentKind ? (
          <>
            <View className="items-center gap-4 py-8">
              <Emblem icon={Check} tone="success" />
              <View className="max-w-xs items-center gap-1.5">
                <AppText className="text-center text-xl font-bold">{t('feedback.sentTitle')}</AppText>
                <AppText className="text-center text-base text-noka-text-secondary">
                  {t(sentKind === 'movie_request' ? 'feedback.sentRequest' : 'feedback.sentOther')}
                </AppText>
              </View>
            </View>
            <MainButton kind="secondary" label={t('feedback.sendAnother')} onPress={() => setSentKind(null)} />
            <TelegramPanel telegram={telegram} source="feedback_sent" />
          </>
        ) : (
          <>
            <AppText className="text-base text-noka-text-secondary">{t('feedback.subtitle')}</AppText>
            {isAuthenticated ? <Form form={form} onChange={setForm} onSent={showSent} /> : <SignInCard />}
            <AuthDivider label={t('feedback.or')} />
            <TelegramPanel telegram={telegram} source="feedback" />
          </>
        )}
      </ScreenBody>
    </Screen>
  );
}

interface FormProps {
  form: FeedbackForm;
  /**
   * Takes the whole new draft, not just what changed, so a caller has to spread the current one
   * into it.
   */
  onChange: (form: FeedbackForm) => void;
  /**
   * Called after the backend has accepted the message. The parent then replaces this form with the
   * thanks.
   */
  onSent: (kind: FeedbackKind) => void;
}

function Form({ form, onChange, onSent }: FormProps) {
  const { t } = useTranslation();
  const fontFamily = useAppFontFamily();
  // `mutateAsync` returns a promise that rejects on failure, which lets `onSubmit` await the
  // answer and catch the error itself.
  const { mutateAsync: send, isPending } = usePostApiV1Feedback();
  // Names one field at a time, the one that `missingFeedbackField` gives back, so at most one
  // input shows that it is required.
  const [missing, setMissing] = useState<'title' | 'message' | null>(null);
  // Holds translation keys, not texts, so the banner follows a change of language.
  const [failure, setFailure] = useState<'feedback.errorLimit' | 'feedback.errorGeneric' | null>(null);
  const { kind, title, mediaKind, area, message } = form;
  const { words } = KINDS[kind];
  const submitOnce = useOneAtATime();

  // Merges one change into the draft and takes back the mark of a missing field: `type({ title:
  // 'Up' })` keeps the kind and the message. The chips below call `onChange` directly, because
  // choosing one fills no required text and the mark should stay.
  const type = (change: Partial<FeedbackForm>) => {
    setMissing(null);
    onChange({ ...form, ...change });
  };

  async function onSubmit() {
    // The banner of an earlier attempt goes first, even when the check below then stops the
    // sending.
    setFailure(null);
    const missingField = missingFeedbackField(form);
    // Set also when it is null, which clears the mark of an earlier attempt.
    setMissing(missingField);
    // Nothing is sent while a field is missing, and the learner sees which one under its input.
    if (missingField) return;
    try {
      // Without a version name, an empty string is passed on in its place.
      await send({ data: toFeedbackBody(form, VERSION_NAME ?? '') });
      // Reached only when the request has succeeded, so failed attempts are not counted as sent.
      feedbackAnalytics.sent({ kind });
      onSent(kind);
    } catch (error) {
      // Status 429 means too many requests, and gets its own text. Any other error, including an
      // HttpError without a response, gets the general one. In both cases the draft is kept, so
      // the learner can press the button again.
      const isLimit = error instanceof HttpError && error.response?.status === 429;
      setFailure(isLimit ? 'feedback.errorLimit' : 'feedback.errorGeneric');
    }
  }

  return (
    <>
      <View className="flex-row gap-2">
        {FEEDBACK_KINDS.map((option) => (
          <KindTile
            key={option}
            icon={KINDS[option].icon}
            label={t(`feedback.kinds.${option}`)}
            selected={option === kind}
            onPress={() => {
              // Another kind makes a new message of it, so the old failure no longer applies.
              // `type` also drops the mark of a missing field, which could point to the title that
              // only a film request shows. Title and message themselves are kept across kinds.
              setFailure(null);
              type({ kind: option });
            }}
          />
        ))}
      </View>
      <View>
        {kind === 'movie_request' && (
          <GlassInput
            label={t('feedback.titleLabel')}
            fontFamily={fontFamily}
            errorText={missing === 'title' ? t('feedback.errorTitleRequired') : undefined}
            inputProps={{
              value: title,
              // Typing clears the mark on the field but leaves a failure banner standing until the
              // next attempt or another kind.
              onChangeText: (text) => type({ title: text }),
              placeholder: t('feedback.titlePlaceholder'),
              maxLength: LONGEST.title,
            }}
          />
        )}
        <AppText className="mb-2 text-sm font-semibold">
          {t(kind === 'movie_request' ? 'feedback.mediaKindLabel' : 'feedback.areaLabel')}
        </AppText>
        <View className="mb-4 flex-row flex-wrap gap-2">
          {kind === 'movie_request'
            ? FEEDBACK_MEDIA_KINDS.map((option) => (
                <Chip
                  key={option}
                  label={t(`feedback.mediaKinds.${option}`)}
                  isSelected={option === mediaKind}
                  onPress={() => onChange({ ...form, mediaKind: option })}
                />
              ))
            : FEEDBACK_AREAS.map((option) => (
                <Chip
                  key={option}
                  label={t(`feedback.areas.${option}`)}
                  isSelected={option === area}
                  onPress={() => onChange({ ...form, area: option })}
                />
              ))}
        </View>
        <GlassInput
          label={t(`feedback.${words}Label`)}
          fontFamily={fontFamily}
          errorText={missing === 'message' ? t('feedback.errorMessageRequired') : undefined}
          inputProps={{
            value: message,
            // The same `message` serves all kinds; just its label and placeholder change with
            // `words`.
            onChangeText: (text) => type({ message: text }),
            placeholder: t(`feedback.${words}Placeholder`),
            maxLength: LONGEST.message,
            multiline: true,
            textAlignVertical: 'top',
            style: { minHeight: 110, paddingVertical: 10 },
          }}
        />
        {failure && (
          <View className="mb-4">
            <Banner kind="danger" text={t(failure)} />
          </View>
        )}
        <MainButton
          label={t(isPending ? 'feedback.submitting' : 'feedback.submit')}
          onPress={() => void submitOnce(onSubmit)}
          loading={isPending}
        />
      </View>
    </>
  );
}

interface KindTileProps {
  icon: KitIcon;
  label: string;
  selected: boolean;
  onPress: () => void;
}

/**
 * `icon` is renamed to `Icon` because JSX takes a lowercase tag for a built-in element, not for a
 * variable. The selected tile differs by border, colour and weight, and `aria-selected` says the
 * same to a screen reader.
 */
function KindTile({ icon: Icon, label, selected, onPress }: KindTileProps) {
  const { primary, textSecondary } = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      aria-selected={selected}
      onPress={onPress}
      className={`min-w-0 flex-1 items-center gap-2 rounded-2xl border px-2 py-4 active:opacity-80 ${
        selected ? 'border-noka-primary bg-noka-primary/15' : 'border-noka-surface-outlineVariant'
      }`}
    >
      <Icon size={22} strokeWidth={1.6} color={selected ? primary : textSecondary} />
      <AppText numberOfLines={1} className={`text-xs ${selected ? 'font-bold' : 'text-noka-text-secondary'}`}>
        {label}
      </AppText>
    </Pressable>
  );
}

/**
 * Takes the place of `Form` until the store says that the learner is signed in. The route is
 * pushed, so this screen stays underneath, and as it subscribes to the store it shows the form
 * once that changes.
 */
function SignInCard() {
  const { t } = useTranslation();
  const router = useRouter();
  return (
    <Card className="gap-3">
      <AppText className="text-lg font-bold">{t('feedback.signInTitle')}</AppText>
      <AppText className="text-base text-noka-text-secondary">{t('feedback.signInBody')}</AppText>
      <MainButton label={t('feedback.signIn')} onPress={() => router.push('/auth')} />
    </Card>
  );
}
