-- A meal that was sent twice can arrive a second time when the user has deleted it already. It then stays deleted:
-- for a day the server knows which attempts belonged to deleted meals, and takes nothing more from them.
create table public.deleted_meal_attempts (
  id uuid primary key,
  deleted_at timestamptz not null default now()
);
alter table public.deleted_meal_attempts enable row level security;
revoke all on public.deleted_meal_attempts from anon, authenticated;

create function public.keep_meal_deleted() returns trigger language plpgsql security definer set search_path = '' as $$
begin
  if tg_op = 'DELETE' then
    delete from public.deleted_meal_attempts where deleted_at < now() - interval '1 day';
    insert into public.deleted_meal_attempts (id) values (old.attempt_id) on conflict do nothing;
    return old;
  end if;
  return case when exists (select from public.deleted_meal_attempts where id = new.attempt_id) then null else new end;
end $$;
revoke all on function public.keep_meal_deleted from public, anon, authenticated;
create trigger keep_deleted before insert on public.meal_records
  for each row when (new.attempt_id is not null) execute function public.keep_meal_deleted();
create trigger note_deleted after delete on public.meal_records
  for each row when (old.attempt_id is not null) execute function public.keep_meal_deleted();
