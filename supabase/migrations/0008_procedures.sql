-- Makes a day's totals equal to what its records say: the meals eaten and the supplements taken.
-- The app writes absolute totals from a row that it holds; this is what repairs them, also of a day in the history.
create function public.sync_daily_input_from_meals(p_user_id uuid, p_date date) returns void
language plpgsql set search_path = '' as $$
declare
  day_table text := 'daily_input';
  sets text;
  sums text;
begin
  if p_user_id is distinct from auth.uid() then raise exception 'not allowed' using errcode = '42501'; end if;
  perform 1 from public.daily_input where user_id = p_user_id and date = p_date for update;
  if not found then
    day_table := 'daily_input_history';
    perform 1 from public.daily_input_history where user_id = p_user_id and date = p_date for update;
    if not found then return; end if;
  end if;
  select
    string_agg(format('intake_%1$s_current = greatest(0, round((coalesce(m.%1$s, 0) + coalesce(s.%1$s, 0))::numeric, 4))', name), ', '),
    string_agg(format('sum(%1$I) as %1$I', name), ', ')
  into sets, sums from public.nutrients where name <> 'gi';
  -- Halves of the mean go up: numeric rounds so, double precision would round to even.
  execute 'update public.' || day_table || ' d set ' || sets || ', gi_count = m.n, intake_avg_gi_current = coalesce(m.g, 0)
    from (select ' || sums || ', count(*) filter (where gi > 0) as n, round(avg(gi) filter (where gi > 0)::numeric) as g
        from public.meal_records where user_id = $1 and date = $2 and source <> ''slow_jogging'') m,
      (select ' || sums || ' from public.supplement_intake_log where user_id = $1 and date = $2) s
    where d.user_id = $1 and d.date = $2'
  using p_user_id, p_date;
end $$;

-- The days for which the caller has records, newest first.
create function public.user_backfill_dates() returns json language sql stable set search_path = '' as $$
  select json_build_object(
    'meal_dates', coalesce((select json_agg(date order by date desc)
      from (select distinct date from public.meal_records where user_id = auth.uid()) d), '[]'),
    'output_dates', coalesce((select json_agg(date order by date desc)
      from (select distinct date from public.daily_output_history where user_id = auth.uid()) d), '[]'),
    'sample_dates', coalesce((select json_agg(date order by date desc)
      from (select distinct date from public.health_samples where user_id = auth.uid()) d), '[]'))
$$;

create function public.sms_supported_codes() returns json language sql stable set search_path = '' as $$
  select coalesce(json_agg(distinct dialing_code), '[]') from public.v_enabled_sms_countries
$$;

create function public.increment_article_views(article_id bigint) returns int
language sql security definer set search_path = '' as $$
  update public.university_articles set views_count = views_count + 1 where id = article_id returning views_count
$$;

create function public.increment_comment_likes(comment_id bigint) returns int
language sql security definer set search_path = '' as $$
  update public.university_comments set likes_count = likes_count + 1
  where id = comment_id and moderation_status = 'approved' returning likes_count
$$;

create function public.get_my_claim_request() returns json language sql stable security definer set search_path = '' as $$
  select json_build_object('id', r.id, 'message', r.message, 'tenant', json_build_object(
    'name', t.name, 'logo_url', t.logo_url, 'brand_color', t.brand_color, 'intro', t.intro, 'intro_en', t.intro_en))
  from public.clinic_claim_requests r join public.tenants t on t.id = r.tenant_id
  where r.user_id = auth.uid() and r.status = 'pending' order by r.created_at limit 1
$$;

create function public.respond_claim_request(p_id uuid, p_accept boolean) returns boolean
language plpgsql security definer set search_path = '' as $$
declare clinic uuid;
begin
  update public.clinic_claim_requests
  set status = case when p_accept then 'accepted' else 'declined' end, responded_at = now()
  where id = p_id and user_id = auth.uid() and status = 'pending' returning tenant_id into clinic;
  if not found then raise exception 'no such pending request'; end if;
  if p_accept then update public.profiles set tenant_id = clinic where id = auth.uid(); end if;
  return true;
end $$;

create function public.get_my_tenant_card() returns json language sql stable security definer set search_path = '' as $$
  select json_build_object(
    'slug', t.slug, 'name', t.name, 'logo_url', t.logo_url, 'brand_color', t.brand_color, 'intro', t.intro,
    'intro_en', t.intro_en, 'website_mode', t.website_mode, 'website', t.website, 'address', t.address,
    'phone', t.phone, 'email', t.email,
    'staff', coalesce((select json_agg(json_build_object('name', s.name, 'title', s.title, 'is_admin', s.is_admin,
        'bio', s.bio, 'certs', s.certs, 'phone', s.phone, 'ext', s.ext, 'email', s.email) order by s.sort_order, s.name)
      from public.tenant_staff s where s.tenant_id = t.id), '[]'))
  from public.tenants t join public.profiles p on p.tenant_id = t.id where p.id = auth.uid()
$$;

-- Voice shortcuts have no keys here; the call stays for apps that make it.
create function public.siri_key_revoke(p_device_id text) returns void language sql set search_path = '' as $$ select $$;

-- Days that a user left behind without opening the app since: into the history, where it lacks them.
create function public.archive_stale_days() returns void language plpgsql security definer set search_path = '' as $$
declare cols text;
begin
  select string_agg(quote_ident(attname), ', ') into cols from pg_catalog.pg_attribute
  where attrelid = 'public.daily_input'::regclass and attnum > 0 and not attisdropped
    and attname not in ('id', 'created_at', 'updated_at');
  execute format('with stale as (
      delete from public.daily_input d using (select user_id, max(date) as newest from public.daily_input group by user_id) n
      where n.user_id = d.user_id and d.date < n.newest returning d.*)
    insert into public.daily_input_history (%1$s, original_created_at, original_updated_at)
    select %1$s, created_at, updated_at from stale on conflict (user_id, date) do nothing', cols);
end $$;

create function public.purge_deleted_accounts() returns void language plpgsql security definer set search_path = '' as $$
declare gone uuid[];
begin
  select array_agg(id) into gone from public.profiles where deletion_confirmed_at < now() - interval '14 days';
  if gone is null then return; end if;
  -- A hosted project lets SQL delete from its storage tables only with this switch on.
  perform set_config('storage.allow_delete_query', 'true', true);
  delete from storage.objects where bucket_id = 'food-images' and (storage.foldername(name))[1] = any(gone::text[]);
  delete from auth.users where id = any(gone);
end $$;

-- Postgres lets everybody call a new function: take that back, then say who may.
do $$
declare f record;
begin
  for f in select oid::regprocedure as name from pg_proc where pronamespace = 'public'::regnamespace loop
    execute format('revoke all on function %s from public, anon, authenticated', f.name);
  end loop;
end $$;
grant execute on function public.sms_supported_codes() to anon, authenticated;
grant execute on function
  public.sync_daily_input_from_meals(uuid, date), public.user_backfill_dates(),
  public.increment_article_views(bigint), public.increment_comment_likes(bigint),
  public.get_my_claim_request(), public.respond_claim_request(uuid, boolean), public.get_my_tenant_card(),
  public.siri_key_revoke(text)
to authenticated;

-- A hosted project with a scheduler runs these by itself.
do $$ begin
  if exists (select from pg_available_extensions where name = 'pg_cron') then
    create extension if not exists pg_cron;
    perform cron.schedule('archive-stale-days', '7 * * * *', 'select public.archive_stale_days()');
    perform cron.schedule('purge-deleted-accounts', '23 3 * * *', 'select public.purge_deleted_accounts()');
  end if;
exception when others then
  -- Installed but not loaded at the server's start: no reason to refuse the tables.
  raise notice 'no scheduler (%): call archive_stale_days() and purge_deleted_accounts() from outside', sqlerrm;
end $$;
