import { VERSION_NAME } from '@/platform/appInfo';

/** The installed version as people know it, such as 1.4.2. */
export const getMarketingVersionForSemverCompare = (): string | undefined => VERSION_NAME?.trim() || undefined;
