/*
 * Joins the download state in the dictionary store with the functions that start the download and
 * refresh the status. The hook holds no state of its own, so all its users see the same progress
 * and error.
 */
import { useEffect } from 'react';
import { refreshEnglishDictionaryStatus } from './dictionaryDatabases';
import { useDictionaryStore } from './dictionaryStore';
import { downloadEnglishDictionary } from './downloadEnglishDictionary';

/** The one download of the English–English dictionary, as every screen sees it. */
export function useEnglishDictionaryDownloader() {
  const isReady = useDictionaryStore((state) => state.englishDictReady);
  const isDownloading = useDictionaryStore((state) => state.englishDictDownloading);
  const progress = useDictionaryStore((state) => state.englishDictProgress);
  const error = useDictionaryStore((state) => state.englishDictError);
  // Runs once per mount, since the flags in the store may be older than the screen.
  useEffect(refreshEnglishDictionaryStatus, []);
  return {
    needsDownload: !isReady,
    isDownloading,
    progress,
    isReady,
    error,
    downloadAndPrepare: downloadEnglishDictionary,
    refreshStatus: refreshEnglishDictionaryStatus,
  };
}
