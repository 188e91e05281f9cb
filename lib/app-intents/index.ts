export * from './live-actions';
export * from './shortcuts';

let pendingImage: string | null = null;

/** Keeps one picture that waits to be analysed. A newer picture replaces it. */
export function setPendingAnalyzeImage(uri: string): void {
  pendingImage = uri;
}

export function takePendingAnalyzeImage(): string | null {
  const uri = pendingImage;
  pendingImage = null;
  return uri;
}
