/*
 * Turns a request body into a made-up path state, and answers GET requests from such a state. A
 * body either names a ready state or gives the numbers from which one is built. Undefined as a
 * reply means that the state has nothing for that request.
 */
import { z } from 'zod';
import { buildDayScenario } from '@/path/model/preview/dayScenarios';
import { fromDays, PATH_SCENARIOS, type PathScenario } from '@/path/model/preview/pathScenarios';
import { matchSegments } from '../http/router';

const wantedSchema = z.union([
  z.object({ scenario: z.enum(PATH_SCENARIOS.map(({ key }) => key)) }),
  z.object({
    track: z.number().int(),
    dayCount: z.number().int().min(1),
    currentDayIndex: z.number().int().min(0),
    doneToday: z.number().int().min(0),
  }),
]);

export function readScenario(body: unknown): PathScenario | null {
  const wanted = wantedSchema.parse(body);
  if ('scenario' in wanted) return PATH_SCENARIOS.find(({ key }) => key === wanted.scenario) ?? null;
  return fromDays({ key: 'long', label: '', note: '', data: buildDayScenario(wanted) });
}

interface Target {
  method: string;
  path: string;
  query: string;
}

/** What a state answers; nothing where it has no answer of its own. */
export function scenarioReply(
  { home, roadmap, day }: PathScenario,
  { method, path, query }: Target,
): object | undefined {
  if (method !== 'GET') return undefined;
  const segments = path.split('/');
  const params = (pattern: string) => matchSegments(pattern.split('/'), segments);
  if (params('/api/v1/paths/home')) return home;
  if (params('/api/v1/paths/catalog')) {
    // A missing or empty level keeps the whole catalog.
    const level = new URLSearchParams(query).get('level');
    return { data: (day?.catalog ?? []).filter((entry) => !level || entry.level === level) };
  }
  if (params('/api/v1/challenges/:id/roadmap')) return roadmap;
  if (params('/api/v1/challenges/:id')) return { data: day?.detail ?? detailOf(roadmap) };
  // Home, roadmap and challenge have answers in any state; the paths below need the day data.
  if (!day) return undefined;
  if (params('/api/v1/me/xp')) return { data: day.xp };
  if (params('/api/v1/challenges/:id/days')) return { data: day.days };
  const dayIndex = params('/api/v1/challenges/:id/days/:dayIndex')?.dayIndex;
  // The segment "2" picks dayDetails[2]. An index without an entry still gives an object, with
  // undefined data, and not the undefined that means no answer.
  return dayIndex === undefined ? undefined : { data: day.dayDetails[Number(dayIndex)] };
}

const detailOf = ({ data }: PathScenario['roadmap']) =>
  data?.challenge && { challenge: data.challenge, isDayModel: false, dayCount: 0, enrollment: null, tracks: [] };
