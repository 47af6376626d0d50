/**
 * Shared by both picture views; onError gets no details of the failure.
 */
export interface PictureViewProps {
  uri: string;
  onError: () => void;
}
