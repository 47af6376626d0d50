import { secureStore } from '@/platform/secureStore';

export const readStored = (key: string): string | null => secureStore.getItem(key);
