-- A name is public once a comment of its owner is. Until then only the owner sees it, beside the waiting comment.
create or replace view public.public_profiles as
  select id, full_name, avatar_url from public.profiles p
  where exists (select from public.university_comments c
    where c.user_id = p.id and (c.moderation_status = 'approved' or c.user_id = (select auth.uid())));
