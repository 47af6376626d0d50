/*
 * Decides what the library tab shows: a sign-in prompt for guests, a skeleton while loading, the
 * shelf once there is data, or a failure notice. The feed is queried only when signed in, and the
 * shelf also waits on the challenge data through useAwaitsHead, since that fills part of its head.
 * The header is drawn after the content and floats over it, so the notices go through UnderHeader
 * to keep clear of it.
 */
import { useRouter } from 'expo-router';
import Library from 'lucide-react-native/icons/library';
import LogIn from 'lucide-react-native/icons/log-in';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { HttpError } from '@/core/http/httpError';
import { useAuthStore } from '@/core/session/authStore';
import { usePathsHome } from '@/path/data/usePathsHome';
import { MainButton } from '@/shell/kit/MainButton';
import { Notice } from '@/shell/kit/Notice';
import { useLibraryFeedQuery } from '../../data/feedQueries';
import { useAwaitsHead } from '../../data/useAwaitsHead';
import { HEADER_HEIGHT, MainScreenHeader } from '../MainScreenHeader';
import { LibraryShelf } from './LibraryShelf';
import { LibrarySkeleton } from './LibrarySkeleton';

/** The learner's own shelf: today's study, the challenge, what was begun and what was put aside for later. */
export function LibraryScreen() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated);
  const { data: library, error, isFetching, refetch } = useLibraryFeedQuery({ enabled: isAuthenticated });
  const awaitsChallenge = useAwaitsHead(library !== undefined, [usePathsHome()]);
  // The order matters. Guests are sorted out before any query state is looked at, and held data is
  // tried before the error, so a failed refresh does not take the shelf away. A retry with nothing
  // held shows the skeleton again, because isFetching is then true.
  const content = () => {
    if (!isAuthenticated) return <GuestNotice />;
    if ((!library && isFetching) || awaitsChallenge) return <LibrarySkeleton />;
    // What is held stays, also when it could not be read anew.
    if (library) return <LibraryShelf library={library} />;
    return error && <FailedNotice error={error} onRetry={() => void refetch()} />;
  };
  return (
    <View className="flex-1 bg-noka-background">
      {content()}
      <MainScreenHeader />
    </View>
  );
}

function GuestNotice() {
  const { t } = useTranslation();
  const router = useRouter();
  return (
    <UnderHeader>
      <Notice kind="empty" icon={Library} title={t('library.guestTitle')} message={t('library.guestSubtitle')}>
        <MainButton icon={LogIn} label={t('library.signInCta')} onPress={() => router.push('/auth')} />
      </Notice>
    </UnderHeader>
  );
}

interface FailedNoticeProps {
  error: Error;
  onRetry: () => void;
}

function FailedNotice({ error, onRetry }: FailedNoticeProps) {
  const { t } = useTranslation();
  const router = useRouter();
  const clearSession = useAuthStore((state) => state.clearSession);
  // Only an HttpError carries a response. Other failures, such as a dropped connection, leave this
  // undefined and get the general notice with a retry.
  const status = error instanceof HttpError ? error.response?.status : undefined;
  // For 401 and 403 repeating the request with the same session would not help, so the session is
  // cleared before the auth route opens. A 500, by contrast, keeps the session and offers onRetry.
  const signInAgain = () => {
    clearSession();
    router.push('/auth');
  };
  return (
    <UnderHeader>
      {status === 401 || status === 403 ? (
        <Notice kind="failed" title={t('library.unauthorizedTitle')} message={t('library.unauthorizedSubtitle')}>
          <MainButton label={t('library.signInAgainCta')} onPress={signInAgain} />
        </Notice>
      ) : (
        <Notice kind="failed" message={t('library.loadError')} retryLabel={t('details.retry')} onRetry={onRetry} />
      )}
    </UnderHeader>
  );
}

/** The room between the floating header and the floating tabs. */
function UnderHeader({ children }: { children: ReactNode }) {
  // The top inset differs between devices and is added to the header's height and a gap of 16.
  // LibraryShelf pads its list by the same sum, so a change belongs in both places.
  const { top } = useSafeAreaInsets();
  return (
    <View className="flex-1 pb-28" style={{ paddingTop: top + HEADER_HEIGHT + 16 }}>
      {children}
    </View>
  );
}
