import { useEffect } from 'react';
import { useAuthStore } from '@/core/authStore';
import { checkSessionAtStart } from '@/core/session/checkSessionAtStart';

/** Decides at start who is signed in, and again whenever the learner asks for another try. */
export function useSessionCheck() {
  const retryNonce = useAuthStore((state) => state.retryBootstrapNonce);
  useEffect(() => {
    const controller = new AbortController();
    void checkSessionAtStart(controller.signal);
    return () => controller.abort();
  }, [retryNonce]);
}
