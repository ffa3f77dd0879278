/*
 * Collects lists of changes for one later use, each Set overload filling the field of its type and
 * returning the object so that calls can be chained. A second Set for the same field replaces the
 * earlier list.
 */
#include "game/data/NonAssetArgs.h"

template <class Change>
NonAssetArgs& NonAssetArgs::Keep(List<Change>& field, List<Change>& list) {
  // Tested before the swap, since afterwards list holds the field's old content. An empty list
  // never clears the flag.
  if (!list.empty()) notEmpty = true;
  field.swap(list);
  return *this;
}

NonAssetArgs& NonAssetArgs::Set(List<Kivra::MailChangeBase> list) { return Keep(Mail, list); }
NonAssetArgs& NonAssetArgs::Set(engine::Vector2 position, List<Kivra::MailChangeBase> mailChanges) {
  // The position is stored even when mailChanges is empty.
  MailFxStartAt = position;
  return Keep(Mail, mailChanges);
}
NonAssetArgs& NonAssetArgs::Set(List<Kivra::SocialMailChangeBase> list) { return Keep(SocialMail, list); }
NonAssetArgs& NonAssetArgs::Set(List<Kivra::MainQuestChangeBase> list) { return Keep(MainQuest, list); }
NonAssetArgs& NonAssetArgs::Set(List<Kivra::EventQuestChangeBase> list) { return Keep(EventQuest, list); }
NonAssetArgs& NonAssetArgs::Set(List<Kivra::SideQuestChangeBase> list) { return Keep(SideQuest, list); }
NonAssetArgs& NonAssetArgs::Set(List<Kivra::TimeOrderChangeBase> list) { return Keep(TimeOrder, list); }
NonAssetArgs& NonAssetArgs::Set(List<Kivra::WillowOrderChangeBase> list) { return Keep(WillowOrder, list); }
NonAssetArgs& NonAssetArgs::Set(List<Kivra::DailyMissionChangeBase> list) { return Keep(DailyMission, list); }

NonAssetArgs& NonAssetArgs::SetCallByDialog() {
  CallByDialog = true;
  return *this;
}
