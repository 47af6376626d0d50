/*
 * Sends a video with an unfamiliar level and genre through readReply and buildMovieViewModel into
 * the rendered deck, so the test fails if a step on that path drops or replaces such words.
 */
import { render, screen } from '@testing-library/react-native';
import { readReply } from '@/api/readReply';
import appI18n from '@/shell/i18n/appI18n';
import { buildMovieViewModel } from '../../model/movieViewModel';
import { SeriesInfoDeck } from './SeriesInfoDeck';

it('shows words of the backend that the app has no text for as they come', async () => {
  await appI18n.changeLanguage('en');
  const video = { id: 'tea', level: 'D1', genres: ['Science Fiction!'], contentType: 'EDUCATIONAL' };
  const { data } = readReply('GET /api/v1/videos/{id}/details', { data: { video } });
  render(<SeriesInfoDeck {...buildMovieViewModel(data.video!, 'en')} />);
  for (const text of ['D1', 'Science Fiction!', 'EDUCATIONAL']) expect(screen.getByText(text)).toBeTruthy();
});
