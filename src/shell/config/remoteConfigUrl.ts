/*
 * Fixes the document's address at load: a relative setting is resolved against the object store,
 * an absolute one ignores that base.
 */
import { REMOTE_CONFIG_URL } from '@/core/buildSettings';
import { getObjectStorageBaseUrl, toUploadUrl } from '@/core/objectStorage';

export const REMOTE_APP_CONFIG_URL = REMOTE_CONFIG_URL
  ? new URL(REMOTE_CONFIG_URL, getObjectStorageBaseUrl()).href
  : toUploadUrl('app-config.json');
