import type { User } from '@supabase/supabase-js';

/**
 * What a press on the address does. The last address cannot be removed, nor can one that belongs to a Google or Apple
 * account; the app then explains why.
 */
export type AddressAction = 'bind' | 'unbind' | 'explainLast' | 'explainProvider';

type Provider = 'google' | 'apple';

export interface SignInAddresses {
  email: string | null;
  emailAction: AddressAction;
  /** The account to which the email address belongs, if the user has no password for it. Otherwise null. */
  provider: Provider | 'unknown' | null;
  /** Begins with a plus sign. */
  phone: string | null;
  phoneAction: AddressAction;
}

type Account = Pick<User, 'email' | 'phone' | 'identities'>;

const isProvider = (name: string | undefined): name is Provider => name === 'google' || name === 'apple';

/** The addresses with which the user can sign in. */
export function signInAddresses(user: Account | null): SignInAddresses {
  const email = user?.email || null;
  const phone = user?.phone ? `+${user.phone.replace(/^\+/, '')}` : null;
  const ofProvider = email !== null && isFromProviderOnly(user);
  const bound = email !== null && phone !== null ? 'unbind' : 'explainLast';
  return {
    email,
    emailAction: email === null ? 'bind' : ofProvider ? 'explainProvider' : bound,
    provider: ofProvider ? (providerOf(email, user) ?? 'unknown') : null,
    phone,
    phoneAction: phone === null ? 'bind' : bound,
  };
}

function isFromProviderOnly(user: Account | null): boolean {
  const names = (user?.identities ?? []).map(({ provider }) => provider);
  return !names.includes('email') && names.some(isProvider);
}

function providerOf(email: string, user: Account | null): Provider | null {
  const identities = user?.identities ?? [];
  const own = identities.find(
    ({ identity_data }) => String(identity_data?.email ?? '').toLowerCase() === email.toLowerCase(),
  )?.provider;
  if (isProvider(own)) return own;
  return (['google', 'apple'] as const).find((name) => identities.some((i) => i.provider === name)) ?? null;
}
