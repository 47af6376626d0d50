/*
 * Lays out editorial blocks as a titled grid of picture tiles. The section decides from index and
 * count which tile is featured and binds each block to its press handler; the tile picks its texts
 * by the content locale and sizes itself by that one flag.
 */
import { Pressable, View } from 'react-native';
import type { DiscoveryBlock } from '@/api/shapes/feeds';
import { pickLocalized } from '@/core/text/localizedText';
import { Scrim } from '@/platform/scrim';
import { useContentLocale } from '@/shell/direction/useAppRtl';
import { AppText } from '@/shell/kit/AppText';
import { Picture } from '@/shell/kit/Picture';
import { nokaPalette } from '@/shell/theme/nokaPalette';
import { FeedSectionHeader } from './FeedSectionHeader';

interface DiscoverySectionProps {
  title: string;
  blocks: DiscoveryBlock[];
  onBlockPress: (block: DiscoveryBlock) => void;
}

/** What the editors want to be found: picture tiles, two in a row. Of more than two the first takes a row of its own. */
export function DiscoverySection({ title, blocks, onBlockPress }: DiscoverySectionProps) {
  // Without blocks the heading goes too, so no title stands over an empty grid.
  if (blocks.length === 0) return null;
  return (
    <View>
      <FeedSectionHeader title={title} />
      <View className="flex-row flex-wrap gap-3 px-4">
        {blocks.map((block, index) => (
          <DiscoveryTile
            key={block.id}
            block={block}
            isFeatured={index === 0 && blocks.length > 2}
            onPress={() => onBlockPress(block)}
          />
        ))}
      </View>
    </View>
  );
}

interface DiscoveryTileProps {
  block: DiscoveryBlock;
  /**
   * A featured tile fills its row at 2:1, with larger type and one line of description. The others
   * are squares with a basis of 48%: two of them leave 4% of the row for the gap, where two halves
   * would leave none and wrap. They may grow, so a tile alone in its row widens to fill it.
   */
  isFeatured: boolean;
  onPress: () => void;
}

function DiscoveryTile({ block, isFeatured, onPress }: DiscoveryTileProps) {
  const { locale } = useContentLocale();
  // The block holds one flat field per language; they are gathered into the record by language
  // that pickLocalized takes.
  const title = pickLocalized({ en: block.title_en, fa: block.title_fa }, locale);
  const description = pickLocalized({ en: block.description_en, fa: block.description_fa }, locale);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={title}
      onPress={onPress}
      className={`overflow-hidden rounded-[10px] border border-noka-background-dark/10 active:opacity-95 dark:border-white/10 ${
        isFeatured ? 'aspect-[2] basis-full' : 'aspect-square grow basis-[48%]'
      }`}
    >
      <Picture source={block.image_url} className="flex-1 justify-end" style={{ backgroundColor: 'black' }}>
        <Scrim colors={DISCOVERY_SHADE} />
        <View className="gap-1 p-3">
          <AppText
            numberOfLines={2}
            className={`font-bold text-white ${isFeatured ? 'text-2xl' : 'text-base leading-[21px]'}`}
          >
            {title}
          </AppText>
          {description ? (
            <AppText numberOfLines={isFeatured ? 1 : 2} className="text-xs leading-[17px] text-white/75">
              {description}
            </AppText>
          ) : null}
        </View>
      </Picture>
    </Pressable>
  );
}

/**
 * Standing below the components is fine, as they read the shade only when they render, after the
 * module has run.
 */
const { scrimDiscoveryTop, scrimDiscoveryMid, scrimDiscoveryBottom } = nokaPalette.shared;
export const DISCOVERY_SHADE = [scrimDiscoveryTop, scrimDiscoveryMid, scrimDiscoveryBottom] as const;
