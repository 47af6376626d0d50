interface PwaInstallSheetProps {
  ref?: React.Ref<{ present(): void; dismiss(): void }>;
  source?: string;
}

/** The offer to install the web app: an installed app has none to make. */
export const PwaInstallPrompt = (): null => null;
export const PwaInstallSheet = (_props: PwaInstallSheetProps): null => null;
export const usePwaInstallAvailable = (): boolean => false;
