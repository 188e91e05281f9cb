-- Who may do what. Row level security is on everywhere; what no line below opens stays closed.

do $$
declare t record;
begin
  for t in select tablename from pg_tables where schemaname = 'public' loop
    execute format('alter table public.%I enable row level security', t.tablename);
    execute format('revoke all on public.%I from anon, authenticated', t.tablename);
  end loop;
  revoke all on public.v_enabled_sms_countries, public.public_profiles from anon, authenticated;
end $$;

-- Rows of one's own: s select, i insert, u update, d delete.
do $$
declare
  own record;
  verb record;
begin
  for own in select * from (values
    ('profiles', 'id', 'su'),
    ('user_preferences', 'user_id', 'siu'),
    ('user_activity', 'user_id', 'siu'),
    ('user_agreements', 'user_id', 'si'),
    ('device_push_tokens', 'user_id', 'siud'),
    ('daily_input', 'user_id', 'siu'),
    ('daily_input_history', 'user_id', 'siu'),
    ('meal_records', 'user_id', 'siud'),
    ('user_favorite_meals', 'user_id', 'siud'),
    ('user_goals', 'user_id', 'siu'),
    ('user_supplements', 'user_id', 'siu'),
    ('supplement_intake_log', 'user_id', 'siud'),
    ('daily_output', 'user_id', 'siu'),
    ('daily_output_history', 'user_id', 'siu'),
    ('health_samples', 'user_id', 'siu'),
    ('ravo_chat_history', 'user_id', 'siu'),
    ('ai_memories', 'user_id', 'siud'),
    ('daily_evaluation_cache', 'user_id', 's'),
    ('clinic_messages', 'user_id', 's'),
    ('clinic_claim_requests', 'user_id', 's')
  ) v(tab, col, ops) loop
    for verb in select * from (values
      ('s', 'select', true, false), ('i', 'insert', false, true), ('u', 'update', true, true), ('d', 'delete', true, false)
    ) v(letter, word, sees, writes) where own.ops like '%' || letter || '%' loop
      execute format('grant %s on public.%I to authenticated', verb.word, own.tab);
      execute format('create policy %I on public.%I for %s to authenticated', 'own_' || verb.word, own.tab, verb.word)
        || case when verb.sees then format(' using (%I = (select auth.uid()))', own.col) else '' end
        || case when verb.writes then format(' with check (%I = (select auth.uid()))', own.col) else '' end;
    end loop;
  end loop;
end $$;

-- Of these rows the user may change a few columns only.
grant update (updated_at) on public.daily_evaluation_cache to authenticated;
create policy own_update on public.daily_evaluation_cache for update to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));
grant update (status, read_at, reply_text, responded_at) on public.clinic_messages to authenticated;
create policy own_update on public.clinic_messages for update to authenticated
  using (user_id = (select auth.uid())) with check (user_id = (select auth.uid()));

-- What everybody may read, signed out too.
do $$
declare t text;
begin
  foreach t in array array[
    'system_prompts', 'nutrition_tips', 'ravo_topics', 'nutrition_tips_meta', 'ravo_topics_meta', 'tts_meta',
    'tts_voices', 'app_nutrition_rules', 'app_config', 'app_legal_versions', 'nutrients'
  ] loop
    execute format('grant select on public.%I to anon, authenticated', t);
    execute format('create policy open_select on public.%I for select to anon, authenticated using (true)', t);
  end loop;
end $$;
grant select on public.v_enabled_sms_countries to anon, authenticated;

-- What signed-in people may read.
grant select on public.university_categories, public.university_articles to authenticated;
create policy open_select on public.university_categories for select to authenticated using (true);
create policy open_select on public.university_articles for select to authenticated using (true);
grant select on public.public_profiles to authenticated;

grant select on public.tenants to authenticated;
create policy own_tenant on public.tenants for select to authenticated
  using (id = (select tenant_id from public.profiles where id = (select auth.uid())));

-- A comment waits for approval; only its author sees it until then.
grant select on public.university_comments to authenticated;
grant insert (article_id, user_id, content, language, rating, moderation_status, is_pinned, likes_count)
  on public.university_comments to authenticated;
create policy approved_or_own on public.university_comments for select to authenticated
  using (moderation_status = 'approved' or user_id = (select auth.uid()));
create policy own_waiting on public.university_comments for insert to authenticated
  with check (user_id = (select auth.uid()) and moderation_status = 'pending' and not is_pinned and likes_count = 0);
