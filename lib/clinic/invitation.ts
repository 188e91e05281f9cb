import type { Outcome } from '@/lib/clinic/messages';
import type { Tenant } from '@/lib/clinic/tenant';
import { supabase } from '@/lib/supabase';

/** An invitation from a clinic that would like to look after the user. */
export interface ClaimRequest {
  id: string;
  /** The clinic's own words */
  message: string | null;
  tenant: Tenant;
}

/**
 * The pending invitation. Null if there is none, or while the user has to answer a notice of a release first. Undefined
 * if the request failed.
 */
export async function nextInvitation(): Promise<ClaimRequest | null | undefined> {
  const { data: invitation, error } = await supabase.rpc('get_my_claim_request');
  if (error) return undefined;
  if (!invitation) return null;
  const { count } = await supabase
    .from('clinic_messages')
    .select('id', { count: 'exact', head: true })
    .eq('kind', 'release')
    .is('responded_at', null);
  return count ? null : invitation;
}

/** Resolves to "gone" if the clinic has withdrawn the invitation meanwhile. */
export async function answerInvitation({ id }: ClaimRequest, accept: boolean): Promise<Outcome> {
  const { error } = await supabase.rpc('respond_claim_request', { p_id: id, p_accept: accept });
  if (!error) return 'sent';
  // The answer may have been stored although its confirmation was lost.
  const found = await supabase.from('clinic_claim_requests').select('status').eq('id', id).limit(1);
  if (found.error) return 'failed';
  const status = found.data[0]?.status;
  if (status === 'pending') return 'failed';
  return status === (accept ? 'accepted' : 'declined') ? 'sent' : 'gone';
}
