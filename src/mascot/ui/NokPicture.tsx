import { Image } from 'react-native';

const POSES = {
  idle: require('@assets/widget/nok/idle.png'),
  happy: require('@assets/widget/nok/happy.png'),
  wink: require('@assets/widget/nok/wink.png'),
};
type NokPose = keyof typeof POSES;

/** A still Nok, where a moving one would be too much. He is decoration: screen readers pass him by. */
export const NokPicture = ({ pose, size }: { pose: NokPose; size: number }) => (
  <Image
    aria-hidden
    importantForAccessibility="no"
    source={POSES[pose]}
    resizeMode="contain"
    style={{ width: size, height: size }}
  />
);
