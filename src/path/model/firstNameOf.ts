const LONGEST_NAME = 16;

/** The name by which Nok calls the learner; nothing when the display name gives none that he could say. */
export function firstNameOf(displayName: string | null | undefined): string | null {
  const name = displayName?.trim().split(/\s+/)[0];
  return !name || name.includes('@') || name.length > LONGEST_NAME ? null : name;
}
