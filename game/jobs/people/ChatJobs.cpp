#include "game/jobs/people/ChatJobs.h"

#include "engine/platform/Log.h"

engine::Routine Jobs::ApplyChatChanges(Changes<Kivra::ChatChangeBase>, Kivra::ActivityRewardStatus,
                                       Kivra::ActivityRewardType) {
  engine::Pending("Jobs.ApplyChatChanges");
  co_return;
}

engine::Routine Jobs::ApplyOneToOneChatChanges(Changes<Kivra::OneToOneChatChangeBase>, Kivra::ActivityRewardStatus,
                                               Kivra::ActivityRewardType) {
  engine::Pending("Jobs.ApplyOneToOneChatChanges");
  co_return;
}

engine::Routine Jobs::ApplyDropStarInfo(std::shared_ptr<Kivra::DropStarInfo>) {
  engine::Pending("Jobs.ApplyDropStarInfo");
  co_return;
}
