#pragma once

#include "engine/math/Vector.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <optional>
#include <vector>

// The changes in a server's answer that do not concern the player's possessions: mail, quests, orders and missions. The
// code that handles the answer collects them here and passes them to the job that applies them:
//
//   Jobs::ApplyNonAssets(NonAssetArgs::New().Set(ack->MainQuestChangeList()).SetCallByDialog());
class NonAssetArgs {
 public:
  static NonAssetArgs New() { return {}; }

  template <class Change>
  using List = std::vector<std::shared_ptr<Change>>;

  NonAssetArgs& Set(List<Kivra::MailChangeBase> list);
  // The new mail flies from `position` on the screen to the mailbox.
  NonAssetArgs& Set(engine::Vector2 position, List<Kivra::MailChangeBase> mailChanges);
  NonAssetArgs& Set(List<Kivra::SocialMailChangeBase> list);
  NonAssetArgs& Set(List<Kivra::MainQuestChangeBase> list);
  NonAssetArgs& Set(List<Kivra::EventQuestChangeBase> list);
  NonAssetArgs& Set(List<Kivra::SideQuestChangeBase> list);
  NonAssetArgs& Set(List<Kivra::TimeOrderChangeBase> list);
  NonAssetArgs& Set(List<Kivra::WillowOrderChangeBase> list);
  NonAssetArgs& Set(List<Kivra::DailyMissionChangeBase> list);
  // Call this if the quests changed because of the player's choice in a dialogue.
  NonAssetArgs& SetCallByDialog();

  // Whether all lists that were set were empty.
  bool IsEmpty() const { return !notEmpty; }

  List<Kivra::MailChangeBase> Mail;
  std::optional<engine::Vector2> MailFxStartAt;
  List<Kivra::SocialMailChangeBase> SocialMail;
  List<Kivra::MainQuestChangeBase> MainQuest;
  List<Kivra::EventQuestChangeBase> EventQuest;
  List<Kivra::SideQuestChangeBase> SideQuest;
  List<Kivra::TimeOrderChangeBase> TimeOrder;
  List<Kivra::WillowOrderChangeBase> WillowOrder;
  List<Kivra::DailyMissionChangeBase> DailyMission;
  bool CallByDialog = false;

 private:
  template <class Change>
  NonAssetArgs& Keep(List<Change>& field, List<Change>& list);

  bool notEmpty = false;
};
