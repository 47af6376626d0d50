/**
 * Holds the link that the app starts with; taking it doesn't clear it.
 */
export const startingLink: { value: string | null } = { value: null };

export const getStartingLink = async () => startingLink.value;
export const takeStartingLink = getStartingLink;
export const forgetLatestLink = () => undefined;
