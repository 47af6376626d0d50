import { useTranslation } from 'react-i18next';
import { GetApiV1SearchLevel } from '@/api/model/getApiV1SearchLevel';
import { memberOf } from '@/api/model/memberOf';
import { VideoContentType } from '@/api/model/videoContentType';
import { namedGenre } from '../model/genres';

/** The catalogue's own words in the interface language. One that the app has no text for is shown as it comes. */
export function useCatalogTexts() {
  const { t } = useTranslation();
  return {
    /** Of a code such as "B1". */
    levelText(level: string): string {
      const known = memberOf(GetApiV1SearchLevel, level);
      return known ? t(`details.levels.${known}`) : level;
    },

    genreText(genre: string): string {
      const known = namedGenre(genre);
      return known ? t(`details.genres.${known}`) : genre;
    },

    contentTypeText(type: string): string {
      const known = memberOf(VideoContentType, type);
      return known ? t(`details.content_types.${known}`) : type;
    },
  };
}
