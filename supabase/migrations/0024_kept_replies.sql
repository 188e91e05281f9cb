-- What a user has replied to the clinic stays, also when another tab of theirs does not know of it yet. For half an
-- hour after the message more can be added. Sending the same words again changes nothing.
create function public.keep_clinic_reply() returns trigger language plpgsql set search_path = '' as $$
begin
  if current_user not in ('anon', 'authenticated')
    or coalesce(old.reply_text, '') !~ '\S'
    or new.reply_text is not distinct from old.reply_text
    or (starts_with(new.reply_text, old.reply_text || E'\n') and old.created_at >= now() - interval '30 minutes')
  then
    return new;
  end if;
  raise exception 'replied already' using errcode = 'check_violation';
end $$;
revoke all on function public.keep_clinic_reply from public, anon, authenticated;
create trigger keep_clinic_reply before update on public.clinic_messages
  for each row execute function public.keep_clinic_reply();
