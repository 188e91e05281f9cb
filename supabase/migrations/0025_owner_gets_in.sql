-- Somebody who once was in an account, on a borrowed phone or by an old password, must not keep its owner out.

-- Every access token carries the metadata, and long ones make each request too long for the server. What counts is the
-- token's length in bytes. A hosted project writes some characters in six there: "<" as "\u003c".
create or replace function public.guard_metadata() returns trigger language plpgsql set search_path = '' as $$
begin
  if new.email_confirmed_at is null and new.phone_confirmed_at is null and new.last_sign_in_at is null
    and new.raw_app_meta_data ->> 'provider' is distinct from 'google'
  then new.raw_user_meta_data := '{}';
  elsif octet_length(regexp_replace(new.raw_user_meta_data::text, '[<>&\u2028\u2029]|\\[bf]', '\\u003c', 'g')) > 4000 then
    new.raw_user_meta_data := case
      when tg_op = 'UPDATE' and new.raw_user_meta_data <> old.raw_user_meta_data then old.raw_user_meta_data
      else '{}' end;
  end if;
  return new;
end $$;

-- An account is used on the device that signed in last. So a session writes its own marker or, at its sign-out, takes
-- that one back: with any other it would sign the owner out. An access token outlives its session by up to an hour, and
-- then writes none.
create or replace function public.keep_latest_session() returns trigger
language plpgsql security definer set search_path = '' as $$
declare own text := auth.jwt() ->> 'session_id';
begin
  if (auth.uid() is not null and (
      own is distinct from coalesce(new.current_session_id, old.current_session_id)
      or not exists (select from auth.sessions where user_id = new.id and id::text = own)))
    or (select created_at from auth.sessions where user_id = new.id and id::text = new.current_session_id)
      < (select created_at from auth.sessions where user_id = new.id and id::text = old.current_session_id)
  then new.current_session_id := old.current_session_id;
  end if;
  return new;
end $$;

-- The trigger above empties what is too long already, and shorter texts than these never are. Last, since it locks the
-- rows.
update auth.users set raw_user_meta_data = raw_user_meta_data where octet_length(raw_user_meta_data::text) > 600;
