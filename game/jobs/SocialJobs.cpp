#include "game/jobs/SocialJobs.h"

#include "game/core/DataManager.h"
#include "game/data/social/VisitListData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "schema/wire/Friend.h"

static constexpr std::int64_t kNobodysTown = -1;

engine::Routine Jobs::AddVisitData() {
  DataManager& data = DataManager::Instance();
  if (data.IsInMyTown() || data.Town->ID == kNobodysTown || !data.Resident) co_return;
  auto owner = std::make_shared<Kivra::FriendPaperItem>();
  owner->SetAvatarId(data.Resident->ID);
  owner->SetLevelPoint(static_cast<std::int16_t>(data.Resident->Level));
  owner->SetNickname(data.Resident->Nickname);
  data.Visit->AddItemData(owner);
}
