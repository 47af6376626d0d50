/*
 * Draws a secondary button with Google's four-coloured mark, drawn inline as SVG paths.
 */
import Svg, { Path } from 'react-native-svg';
import { MainButton } from '@/shell/kit/MainButton';

interface GoogleSignInButtonProps {
  label: string;
  onPress: () => void;
  loading?: boolean;
  disabled?: boolean;
}

/**
 * `loading` is taken out of the props because it also dims the button to 0.6. `GoogleIcon` may be
 * defined further down, since it is read only when the button renders.
 */
export const GoogleSignInButton = ({ loading = false, ...button }: GoogleSignInButtonProps) => (
  <MainButton kind="secondary" icon={GoogleIcon} loading={loading} style={loading && { opacity: 0.6 }} {...button} />
);

/**
 * The colours are fixed and do not follow the theme; the view box scales the mark to `size`.
 */
const GoogleIcon = ({ size }: { size?: number }) => (
  <Svg width={size} height={size} viewBox="0 0 48 48">
    <Path
      fill="#4285F4"
      d="M46.1 24.5c0-1.6-.1-3.1-.4-4.5H24v9.1h12.4c-.6 3-2.2 5.3-4.6 6.9v5.9h7.5c4.4-4 6.8-10 6.8-17.4z"
    />
    <Path
      fill="#34A853"
      d="M24 47c6.2 0 11.4-2.1 15.3-5.1L31.8 36c-2.1 1.4-4.7 2.2-7.8 2.2-6 0-11.1-4-12.9-9.5H3.4v6.1C7.2 42 15 47 24 47z"
    />
    <Path fill="#FBBC05" d="M11.1 28.7a13.8 13.8 0 0 1 0-8.8v-6.1H3.4a23 23 0 0 0 0 21l7.7-6.1z" />
    <Path
      fill="#EA4335"
      d="M24 10.4c3.4 0 6.4 1.2 8.8 3.4l6.6-6.6C35.4 3.4 30.2 1 24 1 15 1 7.2 6 3.4 13.8l7.7 6.1C12.9 14.4 18 10.4 24 10.4z"
    />
  </Svg>
);
