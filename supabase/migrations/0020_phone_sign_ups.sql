-- Anybody can sign up with somebody else's number and a password of their own. The app signs up by a code alone, so
-- when that code proves the number, a password that is there already is a stranger's.
create function public.drop_unproven_password() returns trigger language plpgsql set search_path = '' as $$
begin
  new.encrypted_password := '';
  return new;
end $$;
revoke all on function public.drop_unproven_password from public;
create trigger on_first_phone_code before update of phone_confirmed_at on auth.users
  for each row
  when (old.phone_confirmed_at is null and new.phone_confirmed_at is not null and old.email_confirmed_at is null)
  execute function public.drop_unproven_password();
