-- Apps take the row with the later `updated_at` for the newer one. `now()` is when a transaction began: a change that
-- had to wait for another one passed for the older.
create or replace function public.touch_updated_at() returns trigger language plpgsql set search_path = '' as $$
begin
  new.updated_at := greatest(clock_timestamp(), old.updated_at + interval '1 microsecond');
  return new;
end $$;
