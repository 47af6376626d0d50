import { Image } from 'expo-image';
import type { PictureViewProps } from './pictureViewProps';

/** A picture from the net that covers its parent. It is scaled down to its place, kept on the device, and fades in. */
export const PictureView = ({ uri, onError }: PictureViewProps) => (
  <Image
    source={uri}
    recyclingKey={uri}
    contentFit="cover"
    cachePolicy="memory-disk"
    transition={180}
    onError={onError}
    style={FILL}
  />
);

const FILL = { position: 'absolute', inset: 0 } as const;
