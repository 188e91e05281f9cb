-- Until a code proves an address or a number, anybody can have signed up with it. Nothing that was sent along until
-- then may reach the account of whoever enters the code.

-- The password. The app sets the owner's with the session that the code opens. Where an address is confirmed without a
-- code, the password is the owner's already, and so is that of somebody who has signed in before and now changes their
-- address or number.
create or replace function public.drop_unproven_password() returns trigger language plpgsql set search_path = '' as $$
begin
  if old.last_sign_in_at is null then new.encrypted_password := ''; end if;
  return new;
end $$;
create trigger on_first_email_code before update of email_confirmed_at on auth.users
  for each row
  when (old.email_confirmed_at is null and new.email_confirmed_at is not null and old.phone_confirmed_at is null
    and new.confirmation_sent_at is not null)
  execute function public.drop_unproven_password();

-- The metadata, except Google's, which come from Google. Every access token carries them, and long ones make each
-- request too long for the server, so that nobody could use the account any more. What the app keeps there is short.
create function public.guard_metadata() returns trigger language plpgsql set search_path = '' as $$
begin
  if new.email_confirmed_at is null and new.phone_confirmed_at is null and new.last_sign_in_at is null
    and new.raw_app_meta_data ->> 'provider' is distinct from 'google'
  then new.raw_user_meta_data := '{}';
  elsif length(new.raw_user_meta_data::text) > 4000 then
    new.raw_user_meta_data := case when tg_op = 'UPDATE' then old.raw_user_meta_data else '{}' end;
  end if;
  return new;
end $$;
revoke all on function public.guard_metadata from public, anon, authenticated;
create trigger guard_metadata before insert or update of raw_user_meta_data on auth.users
  for each row execute function public.guard_metadata();

-- A hosted project also keeps them with the way to sign in, and sends that along with each session.
create function public.drop_unproven_identity_data() returns trigger language plpgsql set search_path = '' as $$
begin
  select coalesce(jsonb_object_agg(key, value), '{}') into new.identity_data from jsonb_each(new.identity_data)
  where key in ('sub', 'email', 'phone', 'email_verified', 'phone_verified');
  return new;
end $$;
revoke all on function public.drop_unproven_identity_data from public, anon, authenticated;
do $$ begin
  create trigger drop_unproven_identity_data before insert or update of identity_data on auth.identities
    for each row when (new.provider in ('email', 'phone')) execute function public.drop_unproven_identity_data();
exception when insufficient_privilege then
  raise notice 'auth.identities takes no trigger here: what is sent along with a sign-up stays there';
end $$;

-- An address belongs to whoever proves it, also when somebody else has signed up with it and never entered the code.
create function public.take_over_address() returns trigger language plpgsql security definer set search_path = '' as $$
begin
  delete from auth.users u
  where u.id <> new.id and u.email_confirmed_at is null and u.phone_confirmed_at is null and u.last_sign_in_at is null
    -- A missing address can also be an empty text.
    and ((new.email is distinct from old.email and u.email = nullif(new.email, ''))
      or (new.phone is distinct from old.phone and u.phone = nullif(new.phone, '')));
  return new;
end $$;
revoke all on function public.take_over_address from public, anon, authenticated;
create trigger take_over_address before update of email, phone on auth.users
  for each row execute function public.take_over_address();

-- A hosted project refuses even to send a code to such an address: "already registered". So the function
-- `check-identity-available` calls this first. While its code is on its way, a sign-up stays, but not for longer than a
-- day: a stranger can have codes sent for ever.
create function public.free_abandoned_address(p_address text) returns void
language sql security definer set search_path = '' as $$
  delete from auth.users
  -- A missing address can also be an empty text.
  where (email = nullif(p_address, '') or phone = nullif(p_address, ''))
    and email_confirmed_at is null and phone_confirmed_at is null and last_sign_in_at is null
    and (greatest(created_at, confirmation_sent_at) < now() - interval '1 hour' or created_at < now() - interval '1 day')
$$;
revoke all on function public.free_abandoned_address from public, anon, authenticated;
grant execute on function public.free_abandoned_address to service_role;

-- An account is used on the device that signed in last. An access token outlives its session by up to an hour, so
-- somebody whom a new password has locked out could still write a marker and so sign the owner out.
create or replace function public.keep_latest_session() returns trigger
language plpgsql security definer set search_path = '' as $$
begin
  if (auth.uid() is not null and not exists (
      select from auth.sessions where user_id = new.id and id::text = auth.jwt() ->> 'session_id'))
    or (select created_at from auth.sessions where user_id = new.id and id::text = new.current_session_id)
      < (select created_at from auth.sessions where user_id = new.id and id::text = old.current_session_id)
  then new.current_session_id := old.current_session_id;
  end if;
  return new;
end $$;

-- SQL deletes only the row of a photo, and then nothing finds its file in a hosted project's storage any more. So the
-- photos go first, through the storage service: a function of the project asks for their names every day. Where there is
-- no such function, the account does not wait for it longer than a day.
create function public.photos_to_delete() returns setof text
language plpgsql stable security definer set search_path = '' as $$
declare gone uuid;
begin
  for gone in select id from public.profiles where deletion_confirmed_at < now() - interval '14 days' loop
    return query select name from storage.objects where bucket_id = 'food-images' and name like gone || '/%' limit 1000;
    exit when found;
  end loop;
end $$;
revoke all on function public.photos_to_delete from public, anon, authenticated;
grant execute on function public.photos_to_delete to service_role;

create or replace function public.purge_deleted_accounts() returns void
language plpgsql security definer set search_path = '' as $$
declare
  gone uuid;
  waits boolean;
begin
  -- A hosted project lets SQL delete from its storage tables only with this switch on.
  perform set_config('storage.allow_delete_query', 'true', true);
  for gone, waits in
    select id, deletion_confirmed_at > now() - interval '15 days' from public.profiles
    where deletion_confirmed_at < now() - interval '14 days' order by deletion_confirmed_at
  loop
    continue when waits and exists (
      select from storage.objects where bucket_id = 'food-images' and name like gone || '/%');
    delete from storage.objects where bucket_id = 'food-images' and name like gone || '/%';
    delete from auth.users where id = gone;
    exit when clock_timestamp() > now() + interval '30 seconds';
  end loop;
end $$;

-- What was sent along already. Last, since it locks the rows.
with unproven as (
  update auth.users set raw_user_meta_data = '{}'
  where length(raw_user_meta_data::text) > 4000
    or email_confirmed_at is null and phone_confirmed_at is null and last_sign_in_at is null
      and raw_app_meta_data ->> 'provider' is distinct from 'google'
  returning id
)
update auth.identities set identity_data = identity_data
  from unproven where user_id = unproven.id and provider in ('email', 'phone');
