import { loadAppFonts } from '@/shell/theme/useAppFonts.web';

/** A page always shows a screen: its fonts come while the app itself is being set up. */
export const beforeFirstScreen = () => void loadAppFonts();
