import type { AiExplainRefusal, AiExplainResult } from '@/api/shapes/ai';

/** What has arrived of an explanation that is still being written. */
export type AiExplainPartial = Partial<AiExplainResult>;

/** How many explanations the learner has had today, and how many there are. */
export type AiExplainQuotaMeta = AiExplainRefusal;
