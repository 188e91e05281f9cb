/*
 * Answers from the set of names in the phone's memory, so grants outlast a restart of the app. A
 * name outside the set is undetermined, never denied.
 */
import type { Phone } from '../phone';

/** The app's permissions. Every request for one is granted. */
export class Permissions {
  constructor(private readonly phone: Phone) {}

  isGranted(name: string): boolean {
    return this.phone.memory.permissions.has(name);
  }
  stateOf(name: string) {
    const granted = this.isGranted(name);
    return { status: granted ? 'granted' : 'undetermined', granted, expires: 'never', canAskAgain: true };
  }
  request(name: string) {
    this.phone.memory.permissions.add(name);
    return this.stateOf(name);
  }
}
