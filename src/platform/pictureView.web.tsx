import type { CSSProperties, SyntheticEvent } from 'react';
import type { PictureViewProps } from './pictureViewProps';

/** The browser's own element: the phone's component takes several elements and two drawings for each picture here. */
export const PictureView = ({ uri, onError }: PictureViewProps) => (
  <img
    key={uri}
    ref={showAtOnce}
    src={uri}
    alt=""
    draggable={false}
    decoding="async"
    onLoad={fadeIn}
    onError={onError}
    style={HIDDEN}
  />
);

const HIDDEN: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  objectFit: 'cover',
  opacity: 0,
};

/** A picture that the browser still holds needs no fade. */
function showAtOnce(picture: HTMLImageElement | null) {
  if (picture?.complete && picture.naturalWidth > 0) picture.style.opacity = '1';
}

function fadeIn({ currentTarget: { style } }: SyntheticEvent<HTMLImageElement>) {
  if (style.opacity === '1') return;
  style.transition = 'opacity 180ms ease-out';
  style.opacity = '1';
}
