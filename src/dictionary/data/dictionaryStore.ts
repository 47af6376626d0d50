/*
 * Keeps what the interface can show of the two dictionaries: whether each is ready, being copied
 * or downloaded, and what went wrong last. The code that prepares the files writes through the
 * setters, and components read through the hook. A setter replaces its one field and leaves the
 * others, so a caller that ends a phase has to set each flag that belongs to it.
 */
import { create } from 'zustand';

interface DictionaryStatus {
  /** The English–Persian dictionary is prepared and open. */
  isDbReady: boolean;
  /**
   * True during the whole preparation, even if the file is already there and only has to be
   * opened.
   */
  isDbCopying: boolean;
  /**
   * Null again after a success, a close or the start of a retry.
   */
  initError: string | null;
  /** The English–English dictionary lies on the device. */
  englishDictReady: boolean;
  englishDictDownloading: boolean;
  /** From 0 to 1. */
  englishDictProgress: number;
  englishDictError: string | null;
}

interface DictionaryStore extends DictionaryStatus {
  setDbReady: (isDbReady: boolean) => void;
  setDbCopying: (isDbCopying: boolean) => void;
  setInitError: (initError: string | null) => void;
  setEnglishDictReady: (englishDictReady: boolean) => void;
  setEnglishDictDownloading: (englishDictDownloading: boolean) => void;
  setEnglishDictProgress: (englishDictProgress: number) => void;
  setEnglishDictError: (englishDictError: string | null) => void;
}

export const useDictionaryStore = create<DictionaryStore>((set) => ({
  isDbReady: false,
  isDbCopying: false,
  initError: null,
  englishDictReady: false,
  englishDictDownloading: false,
  englishDictProgress: 0,
  englishDictError: null,
  setDbReady: (isDbReady) => set({ isDbReady }),
  setDbCopying: (isDbCopying) => set({ isDbCopying }),
  setInitError: (initError) => set({ initError }),
  setEnglishDictReady: (englishDictReady) => set({ englishDictReady }),
  setEnglishDictDownloading: (englishDictDownloading) => set({ englishDictDownloading }),
  setEnglishDictProgress: (englishDictProgress) => set({ englishDictProgress }),
  setEnglishDictError: (englishDictError) => set({ englishDictError }),
}));
