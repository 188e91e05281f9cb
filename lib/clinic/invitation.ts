import type { Tenant } from '@/lib/clinic/tenant';
import { supabase } from '@/lib/supabase';

/** A clinic that would like to look after the user. */
export interface ClaimRequest {
  id: string;
  /** The clinic's own words */
  message: string | null;
  tenant: Tenant;
}

/** Null for none, undefined when the server could not say. */
async function fetchInvitation(): Promise<ClaimRequest | null | undefined> {
  const { data, error } = await supabase.rpc('get_my_claim_request');
  return error ? undefined : data;
}

/** The invitation that waits, unless the user must first answer a notice of a release. */
export async function nextInvitation(): Promise<ClaimRequest | null> {
  const invitation = await fetchInvitation();
  if (!invitation) return null;
  const { count } = await supabase
    .from('clinic_messages')
    .select('id', { count: 'exact', head: true })
    .eq('kind', 'release')
    .is('responded_at', null);
  return count ? null : invitation;
}

/** False when the answer could not be stored. */
export async function answerInvitation({ id }: ClaimRequest, accept: boolean): Promise<boolean> {
  const { error } = await supabase.rpc('respond_claim_request', { p_id: id, p_accept: accept });
  if (!error) return true;
  // It may have been stored although the confirmation was lost.
  const waiting = await fetchInvitation();
  return waiting !== undefined && waiting?.id !== id;
}
