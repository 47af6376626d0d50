/** The learners that are there from the first start. They share one password. */
export const LEARNER_PASSWORD = 'noka-learns-1';

export const learners = {
  /** Has just signed up. */
  fresh: { id: 'learner-sara', name: 'Sara', email: 'sara@noka.example', cefrLevel: null, role: 'user' },
  /** In the middle of things: cards of every level, a streak, a path under way. */
  midway: { id: 'learner-omid', name: 'Omid', email: 'omid@noka.example', cefrLevel: 'B1', role: 'user' },
  /** Years of learning: 5,000 cards. */
  veteran: { id: 'learner-parvin', name: 'Parvin', email: 'parvin@noka.example', cefrLevel: 'B2', role: 'premium' },
} as const;
