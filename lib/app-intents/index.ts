export * from './live-actions';
export * from './shortcuts';

let pendingImage: string | null = null;

/** One picture that waits to be analysed; a newer one takes its place. */
export function setPendingAnalyzeImage(uri: string): void {
  pendingImage = uri;
}

export function takePendingAnalyzeImage(): string | null {
  const uri = pendingImage;
  pendingImage = null;
  return uri;
}
