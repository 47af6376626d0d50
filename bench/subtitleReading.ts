/*
 * Times the app's reading of a subtitle body against bare JSON.parse, both on one generated track
 * made before the rounds.
 */
import { cuesFromBody } from '@/subtitles/model/cuesFromBody';
import { subtitleTrack } from './support/subtitleTrack';

const track = subtitleTrack(2_000);

export const name = 'reading a track of 2,000 lines, against JSON.parse of the same text';
export const goal = 3;
export const baseline = () => JSON.parse(track);
export const subject = () => cuesFromBody(track, 'application/json', '');
export const rounds = 100;
