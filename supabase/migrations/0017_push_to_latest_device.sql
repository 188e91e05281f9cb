-- A phone that was signed out because another one signed in must not ring for the account any more. It may be offline
-- at that moment and somebody else's later, so this doesn't wait for it.
create function public.forget_older_devices() returns trigger language plpgsql security definer set search_path = '' as $$
begin
  delete from public.device_push_tokens d using auth.sessions s
  where d.user_id = new.id and s.user_id = new.id and s.id::text = new.current_session_id
    and d.created_at < s.created_at;
  return null;
end $$;
revoke all on function public.forget_older_devices from public, anon, authenticated;
create trigger forget_older_devices after update of current_session_id on public.profiles
  for each row execute function public.forget_older_devices();
