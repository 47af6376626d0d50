import { create } from 'zustand';
import type { AiExplainResult, ExplainContext } from '@/api/shapes/ai';
import type { AiExplainPartial, AiExplainQuotaMeta } from '../model/explanation';

interface AiScholarRequest {
  selectedPhrase: string;
  context: ExplainContext;
  /** The whole line that the phrase was taken from. */
  cueText: string;
}

export type AiScholarStatus =
  | 'idle'
  | 'loading'
  | 'success'
  /** The learner has had all explanations of the day. */
  | 'quota'
  | 'guest_quota'
  | 'error'
  | 'signup_required';

interface AiScholarSheetState extends AiScholarRequest {
  open: boolean;
  status: AiScholarStatus;
  data: AiExplainResult | null;
  /** What has been written so far, while loading. */
  partial: AiExplainPartial | null;
  quotaMeta: AiExplainQuotaMeta | null;
}

interface AiScholarSheetStore extends AiScholarSheetState {
  /** Opens the sheet; whoever shows it then asks the backend. */
  setRequest: (request: AiScholarRequest) => void;
  /** "loading" asks again. */
  setStatus: (status: AiScholarStatus) => void;
  setPartial: (partial: AiExplainPartial | null) => void;
  setSuccess: (data: AiExplainResult) => void;
  setQuota: (quotaMeta: AiExplainQuotaMeta) => void;
  setGuestQuota: (quotaMeta: AiExplainQuotaMeta) => void;
  setOpen: (open: boolean) => void;
  reset: () => void;
}

const NO_ANSWER = { data: null, partial: null, quotaMeta: null };
const IDLE: AiScholarSheetState = {
  open: false,
  selectedPhrase: '',
  context: { currentLine: ' ' },
  cueText: '',
  status: 'idle',
  ...NO_ANSWER,
};

/** The explanation sheet, which every screen shares. */
export const useAiScholarSheetStore = create<AiScholarSheetStore>()((set) => ({
  ...IDLE,
  setRequest: ({ selectedPhrase, context, cueText }) =>
    set({ ...NO_ANSWER, open: true, selectedPhrase, context, cueText, status: 'loading' }),
  setStatus: (status) => set({ status, partial: null }),
  setPartial: (partial) => set({ partial }),
  setSuccess: (data) => set({ ...NO_ANSWER, status: 'success', data: data ?? null }),
  setQuota: (quotaMeta) => set({ ...NO_ANSWER, status: 'quota', quotaMeta }),
  setGuestQuota: (quotaMeta) => set({ ...NO_ANSWER, status: 'guest_quota', quotaMeta }),
  setOpen: (open) => set({ open }),
  reset: () => set(IDLE),
}));

export const useAiScholarSheetOpen = () => useAiScholarSheetStore((state) => state.open);
