import { useEffect, useState } from 'react';
import { toObjectStorageUrl } from '@/core/objectStorage';
import { onNetworkReturn } from '@/core/sync/online';

/**
 * What a `PictureView` needs, from an object-store key or a full address; null where there is no picture to be had. One that
 * failed is tried again when the network is back.
 */
export function usePicture(source: string | null | undefined): { uri: string; onError: () => void } | null {
  const uri = toObjectStorageUrl(source);
  const [failed, setFailed] = useState<string>();
  useEffect(() => (failed ? onNetworkReturn(() => setFailed(undefined)) : undefined), [failed]);
  return uri && uri !== failed ? { uri, onError: () => setFailed(uri) } : null;
}
