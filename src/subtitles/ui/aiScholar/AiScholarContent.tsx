/*
 * Turns the state of the explanation store into what the sheet shows under the phrase that was
 * asked about. The header stays in place, and below it the status selects a loading view, a
 * refusal, an error notice or the answer. While an explanation is loading, its partial text is
 * drawn by the same Answer component as the finished one, so the view need not change when the
 * rest arrives. Asking again and signing up are left to the caller through callbacks.
 */
import Crown from 'lucide-react-native/icons/crown';
import Sparkles from 'lucide-react-native/icons/sparkles';
import Volume2 from 'lucide-react-native/icons/volume-2';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import type { ExplainedKind } from '@/api/shapes/ai';
import { speakWord } from '@/core/speech/speakWord';
import { enContentText } from '@/core/text/textStyles';
import { AppText, wordTitle } from '@/shell/kit/AppText';
import { Emblem } from '@/shell/kit/Emblem';
import type { KitIcon } from '@/shell/kit/icon';
import { IconButton } from '@/shell/kit/IconButton';
import { MainButton } from '@/shell/kit/MainButton';
import { Notice } from '@/shell/kit/Notice';
import { useColors } from '@/shell/theme/useColors';
import { useAiScholarSheetStore } from '../../data/aiScholarSheetStore';
import { Answer } from './Answer';
import { AiScholarLoadingView } from './LoadingView';

interface AiScholarContentProps {
  onRetry: () => void;
  onSignUp: () => void;
}

/** What was asked, and how far its explanation is. */
export function AiScholarContent({ onRetry, onSignUp }: AiScholarContentProps) {
  const { t } = useTranslation();
  const { selectedPhrase, status, data, partial, quotaMeta } = useAiScholarSheetStore();
  const isLoading = status === 'loading';
  // Finished data wins over partial text. The partial counts only while loading, so what is left
  // of an attempt that ended in an error gives neither an answer nor a type in the header.
  const answer = data ?? (isLoading ? partial : null);

  const content = () => {
    // A partial that has a type but no translation yet keeps the loading view, though the header
    // can already show the type. The first characters of the translation bring in Answer.
    if (isLoading && !answer?.translation) return <AiScholarLoadingView />;
    if (status === 'quota') {
      // Both numbers fall back to 0, so the text can be filled in even if the store holds no
      // quotaMeta.
      const numbers = { used: quotaMeta?.used ?? 0, limit: quotaMeta?.limit ?? 0 };
      return (
        <Refusal
          icon={Crown}
          title={t('player.ai_scholar.quota_title')}
          body={t('player.ai_scholar.quota_body', numbers)}
        />
      );
    }
    if (status === 'signup_required' || status === 'guest_quota') {
      // Chooses the family of texts: 'signup_required' leads to signup_title, signup_body and
      // signup_cta, and 'guest_quota' to the three that begin with guest_quota. Both offer the
      // sign-up button, which the 'quota' refusal above does not.
      const kind = status === 'guest_quota' ? 'guest_quota' : 'signup';
      return (
        <Refusal
          icon={Sparkles}
          title={t(`player.ai_scholar.${kind}_title`)}
          body={t(`player.ai_scholar.${kind}_body`)}
        >
          <MainButton label={t(`player.ai_scholar.${kind}_cta`)} onPress={onSignUp} />
        </Refusal>
      );
    }
    if (status === 'error') {
      return (
        <Notice
          kind="failed"
          title={t('player.ai_scholar.error_title')}
          message={t('player.ai_scholar.error_body')}
          retryLabel={t('player.ai_scholar.retry')}
          onRetry={onRetry}
        />
      );
    }
    // Reached while an answer is being written and for statuses not handled above. Without a
    // translation nothing stands below the header, even if other fields have arrived.
    return answer?.translation ? <Answer answer={answer} isWriting={isLoading} /> : null;
  };

  return (
    <View className="gap-5 pt-1">
      <Header phrase={selectedPhrase} type={answer?.type} />
      {content()}
    </View>
  );
}

/**
 * The type is undefined until the answer names one, and the label at the far end is left out until
 * then. An empty phrase has no button to speak it.
 */
function Header({ phrase, type }: { phrase: string; type: ExplainedKind | undefined }) {
  const { t } = useTranslation();
  const { text } = useColors();
  return (
    <View className="flex-row items-center gap-2" style={{ direction: 'ltr' }}>
      <AppText
        {...wordTitle(phrase, 2)}
        accessibilityRole="header"
        style={enContentText}
        className="shrink text-2xl font-bold"
      >
        {phrase}
      </AppText>
      {phrase !== '' && (
        <IconButton
          filled
          label={t('player.accessibility.play_pronunciation')}
          onPress={() => speakWord(phrase, 'en-US', t('player.pronunciation.unavailable'))}
        >
          <Volume2 size={20} color={text} />
        </IconButton>
      )}
      <View className="grow" />
      {type && (
        <View className="rounded-full bg-noka-primary/15 px-3 py-1">
          <AppText className="text-xs font-semibold text-noka-text-gold dark:text-[#e8dcc4]">
            {t(`player.ai_scholar.type.${formatExplainType(type)}`)}
          </AppText>
        </View>
      )}
    </View>
  );
}

/** The AI may name a kind that this version of the app does not know. */
const formatExplainType = (type: ExplainedKind) =>
  ['idiom', 'phrasal_verb', 'grammar_point'].includes(type) ? type : 'vocabulary';

interface RefusalProps {
  icon: KitIcon;
  title: string;
  body: string;
  /** What can be done about it. */
  children?: React.ReactNode;
}

/**
 * The wrapper around the children is drawn only if there are some, so a refusal without a button
 * gets no empty gap at its foot.
 */
const Refusal = ({ icon, title, body, children }: RefusalProps) => (
  <View className="items-center gap-4 rounded-3xl border border-noka-primary/35 bg-noka-primary/10 px-5 py-6">
    <Emblem icon={icon} />
    <AppText accessibilityRole="header" className="text-center text-lg font-bold">
      {title}
    </AppText>
    <AppText className="text-center text-base text-noka-text-secondary">{body}</AppText>
    {children && <View className="self-stretch">{children}</View>}
  </View>
);
