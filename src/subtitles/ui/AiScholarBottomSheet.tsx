import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions } from 'react-native';
import { useOnboardingCoachStore } from '@/shell/coach/coachStore';
import { MainButton } from '@/shell/kit/MainButton';
import { useAiScholarSheetOpen, useAiScholarSheetStore } from '../data/aiScholarSheetStore';
import { useAiScholarExplain } from '../data/useAiScholarExplain';
import { AiScholarContent } from './aiScholar/AiScholarContent';
import { LookupSheet } from './LookupSheet';

interface AiScholarBottomSheetProps {
  /** Resets the store, whoever closes the sheet. */
  onClose: () => void;
  /** The same without the film going on, before the sign-up of the first run. */
  onCloseWithoutResume?: () => void;
  /** Without it the phrase cannot be saved here. */
  onAddToLeitner?: () => void;
  addingToLeitner?: boolean;
  /** Drawn above the panel of a wide window. */
  overlayContent?: ReactNode;
}

/** The explanation sheet. While it is mounted, whatever the explanation store asks is answered. */
export function AiScholarBottomSheet({
  onClose,
  onCloseWithoutResume = onClose,
  onAddToLeitner,
  addingToLeitner = false,
  overlayContent,
}: AiScholarBottomSheetProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const { width, height } = useWindowDimensions();
  const open = useAiScholarSheetOpen();
  const isAnswered = useAiScholarSheetStore(({ status, data }) => status === 'success' && data !== null);
  const { retry } = useAiScholarExplain();
  const signUp = () => {
    const { requestSignup } = useOnboardingCoachStore.getState();
    if (requestSignup) {
      onCloseWithoutResume();
      requestSignup();
    } else {
      onClose();
      router.push('/auth');
    }
  };
  return (
    <LookupSheet
      open={open}
      onClose={onClose}
      snapPoints={['75%', '90%']}
      title={t('player.ai_scholar.sheet_title')}
      // In an upright window the word sheet draws the same dialog.
      overlayContent={width > height && overlayContent}
      footer={
        onAddToLeitner &&
        isAnswered && (
          <MainButton
            label={t('player.ai_scholar.add_to_leitner')}
            loading={addingToLeitner}
            onPress={onAddToLeitner}
          />
        )
      }
    >
      <AiScholarContent onRetry={retry} onSignUp={signUp} />
    </LookupSheet>
  );
}
