import { useEffect } from 'react';
import { useAuthStore } from '@/core/authStore';

/** Decides at start who is signed in. */
export function useSessionCheck() {
  const retryNonce = useAuthStore((state) => state.retryBootstrapNonce);
  useEffect(() => {
    useAuthStore.getState().completeBootstrap();
  }, [retryNonce]);
}
