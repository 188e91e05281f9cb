// An iPhone needs a call before the microphone opens. On Android there is nothing to do.
export function forcePlayAndRecordMode(): void {}
export function prewarmAudioSession(): void {}
