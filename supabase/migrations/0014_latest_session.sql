-- An account is used on the device that signed in last. One whose marker was written late, after another device has
-- signed in, must not take the account back: the marker stays, and that device finds out that it is the older one.
create function public.keep_latest_session() returns trigger language plpgsql security definer set search_path = '' as $$
begin
  if (select created_at from auth.sessions where user_id = new.id and id::text = new.current_session_id)
    < (select created_at from auth.sessions where user_id = new.id and id::text = old.current_session_id)
  then new.current_session_id := old.current_session_id;
  end if;
  return new;
end $$;
revoke all on function public.keep_latest_session from public, anon, authenticated;
create trigger keep_latest_session before update of current_session_id on public.profiles
  for each row execute function public.keep_latest_session();
