import { REMOTE_CONFIG_URL } from '@/core/buildSettings';
import { getObjectStorageBaseUrl } from '@/core/objectStorage';

const DEFAULT_PATH = '/noka-production-uploads/app-config.json';

export const REMOTE_APP_CONFIG_URL = new URL(REMOTE_CONFIG_URL || DEFAULT_PATH, getObjectStorageBaseUrl()).href;
