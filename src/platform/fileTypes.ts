export interface FolderEntry {
  name: string;
  isFolder: boolean;
}

export interface DownloadResult {
  status: number;
  /** Where the file lies. */
  uri: string;
}

/** `bytesExpected` is 0 or less while the server has not said. */
export type OnDownloadProgress = (bytesWritten: number, bytesExpected: number) => void;
