import { credentials } from './credentials';

export const readStored = (key: string): string | null => credentials.getItem(key);
