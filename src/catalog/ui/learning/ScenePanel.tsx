/*
 * Plays the short stretch of the video that belongs to one learning item, under a title with a
 * close button. The video's details give the stream and whether it can be played, the item gives
 * the bounds of the clip, and useLearningScenePlayback joins them into the scene that
 * FilmClipSurface shows.
 */
import X from 'lucide-react-native/icons/x';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { useWindowDimensions, View } from 'react-native';
import { useLearningScenePlayback } from '@/player/data/clips/scenePlayback';
import { useVideoDetails } from '@/player/data/videoDetails';
import { FilmClipSurface } from '@/player/ui/clips/FilmClipSurface';
import { AppText } from '@/shell/kit/AppText';
import { IconButton } from '@/shell/kit/IconButton';
import type { learningCategoryAccent } from '../../model/learningCategories';
import { resolveSceneClipBounds, type VideoLearningItem } from '../../model/learningItems';

interface ScenePanelProps {
  videoId: string;
  /** A new record plays its scene from the start, also when it is the same item. */
  request: { item: VideoLearningItem };
  accent: ReturnType<typeof learningCategoryAccent>;
  onClose: () => void;
}

/** The scene in which a phrase is said, over and over. */
export function ScenePanel({ videoId, request, accent, onClose }: ScenePanelProps) {
  const { t } = useTranslation();
  const { height } = useWindowDimensions();
  const details = useVideoDetails(videoId);
  // The key is the item's id, so asking for the same item again does not change it. The effect
  // below covers that case.
  const scene = useLearningScenePlayback({
    sceneKey: request.item.id,
    enabled: true,
    canPlayStreaming: details.canPlayStreaming,
    hlsUrl: details.streamAddress,
    ...resolveSceneClipBounds(request.item),
    isSurfaceVisible: true,
  });
  const { setIsScenePlaying } = scene;
  // Runs when the request object changes, not when its content does. The caller must therefore
  // keep one object between renders and make a new one for each press.
  useEffect(() => setIsScenePlaying(true), [request, setIsScenePlaying]);
  // The width is capped so that the 16:9 frame takes at most about 28% of the window's height. At
  // 800 that is 224 high and some 398 wide; on a narrower screen the full width applies and the
  // frame is lower.
  return (
    <View className="gap-2 px-5 pb-3">
      <View className="flex-row items-center justify-between">
        <AppText className="text-sm font-semibold" style={{ color: accent.text }}>
          {t('details.learning.scene_playing')}
        </AppText>
        <IconButton label={t('details.learning.close_scene')} onPress={onClose}>
          <X size={18} color={accent.text} />
        </IconButton>
      </View>
      <View
        className="aspect-video w-full self-center overflow-hidden rounded-2xl border"
        style={{ maxWidth: (Math.round(0.28 * height) * 16) / 9, borderColor: accent.border }}
      >
        <FilmClipSurface
          scene={scene}
          canPlay={details.canPlayStreaming}
          details={details}
          containerClassName="size-full"
        />
      </View>
    </View>
  );
}
