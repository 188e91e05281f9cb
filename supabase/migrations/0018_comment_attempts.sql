-- The attempt that stored a comment. When its answer was lost and the app sends it again, it is stored once.
alter table public.university_comments add column attempt_id uuid;
create unique index one_comment_an_attempt on public.university_comments (user_id, attempt_id);
grant insert (attempt_id) on public.university_comments to authenticated;
