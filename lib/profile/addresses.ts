import type { User } from '@supabase/supabase-js';

/** What a press on the address does: whoever has only one keeps it, and Google's or Apple's belongs to them. */
export type AddressAction = 'bind' | 'unbind' | 'explainLast' | 'explainProvider';

type Provider = 'google' | 'apple';

export interface SignInAddresses {
  email: string | null;
  emailAction: AddressAction;
  /** Whose address it is, when there is no password beside it. */
  provider: Provider | 'unknown' | null;
  /** Begins with its plus. */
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
