import { z } from '@/core/zod';

/** A switch as people write it by hand: true, 1, "yes" ... Anything that is neither yes nor no is refused. */
const lenientBoolean = z
  .union([z.boolean(), z.number(), z.string()])
  .transform((value) => String(value).trim())
  .pipe(z.stringbool({ truthy: ['true', '1', 'yes'], falsy: ['false', '0', 'no', ''] }));

const filledText = z.string().min(1);

const localizedMessageSchema = z.object({ fa: z.string(), en: z.string() });
const localizedReleaseNotesSchema = z.object({ fa: z.array(z.string()), en: z.array(z.string()) });

const updateUrlsSchema = z.object({
  bazaar: z.url(),
  myket: z.url(),
  directWeb: z.url(),
  directWebUniversal: z.url().optional(),
});

const releaseFields = { latestVersion: filledText, minVersion: filledText, releaseNotes: localizedReleaseNotesSchema };

const remoteAndroidBlockSchema = z.preprocess(
  spreadSingleAddress,
  z.object({ ...releaseFields, updateUrls: updateUrlsSchema }),
);
/** The block of the platform that this app is built for. */
export const remotePlatformBlockSchema = remoteAndroidBlockSchema;
const remoteIosBlockSchema = z.object({ ...releaseFields, updateUrl: z.url() });

const aboutGuideSchema = z.object({
  id: filledText,
  iconName: filledText,
  title: localizedMessageSchema,
  content: localizedMessageSchema,
});

const aboutContactsSchema = z.object({
  email: z.string().optional(),
  telegram: z.string().optional(),
  instagram: z.string().optional(),
  website: z.string().optional(),
});

const aboutConfigSchema = z.object({
  description: localizedMessageSchema,
  guides: z.array(aboutGuideSchema),
  futurePlans: z.array(localizedMessageSchema),
  contacts: aboutContactsSchema.optional(),
});

/** The newest release of the sibling player app. */
export const remotePlayerBlockSchema = z.object({
  latestVersion: filledText,
  versionCode: z.int().min(1),
  downloadUrl: z.url(),
  releaseNotes: localizedReleaseNotesSchema.optional(),
});

/** The document on the object store by which the app is steered between releases. */
export const remoteAppConfigSchema = z.object({
  isMaintenanceMode: lenientBoolean,
  isOnboardingEnabled: lenientBoolean.default(true),
  isPathTabEnabled: lenientBoolean.default(false),
  maintenanceMessage: localizedMessageSchema,
  android: remoteAndroidBlockSchema.optional(),
  ios: remoteIosBlockSchema.optional(),
  aboutConfig: aboutConfigSchema.optional(),
  // Another app's release is not worth losing this app's configuration.
  player: remotePlayerBlockSchema.optional().catch(undefined),
});

export type RemoteAppConfig = z.output<typeof remoteAppConfigSchema>;
export type RemoteAndroidBlock = z.output<typeof remoteAndroidBlockSchema>;
export type RemotePlayerBlock = z.output<typeof remotePlayerBlockSchema>;
export type LocalizedMessage = z.output<typeof localizedMessageSchema>;
export type LocalizedReleaseNotes = z.output<typeof localizedReleaseNotesSchema>;
export type AboutConfig = z.output<typeof aboutConfigSchema>;
export type AboutGuide = z.output<typeof aboutGuideSchema>;

/** Older documents name one address for every store. */
function spreadSingleAddress(value: unknown): unknown {
  if (!isRecord(value) || isRecord(value.updateUrls)) return value;
  const { updateUrl, ...rest } = value;
  if (typeof updateUrl !== 'string' || !updateUrl.trim()) return value;
  return { ...rest, updateUrls: { bazaar: updateUrl, myket: updateUrl, directWeb: updateUrl } };
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);
