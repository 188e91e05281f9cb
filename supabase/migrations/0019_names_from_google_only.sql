-- Anybody can ask for a code for somebody else's address or number, and send a name and a picture along. Only
-- Google proves whose they are. A name that is typed in the app is stored by the app, once the code is accepted.
create or replace function public.handle_new_user() returns trigger language plpgsql security definer set search_path = '' as $$
declare
  proven jsonb := case when new.raw_app_meta_data ->> 'provider' = 'google' then new.raw_user_meta_data end;
begin
  insert into public.profiles (id, full_name, avatar_url)
  values (new.id, nullif(proven ->> 'full_name', ''), nullif(proven ->> 'avatar_url', ''))
  on conflict do nothing;
  return new;
end $$;

-- What nobody has proved leaves the profiles that have it already. A confirmed owner has seen the name, and may have
-- chosen it.
update public.profiles p set full_name = null, avatar_url = null
  from auth.users u
  where u.id = p.id and u.email_confirmed_at is null and u.phone_confirmed_at is null;
update public.profiles p set avatar_url = null
  from auth.users u
  where u.id = p.id and p.avatar_url = u.raw_user_meta_data ->> 'avatar_url'
    and not exists (select from auth.identities i where i.user_id = p.id and i.provider = 'google');
