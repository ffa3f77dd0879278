#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// The gifts that friends have left in the town.
namespace Jobs {

void SetFriendGiftData(const std::vector<std::shared_ptr<Kivra::FriendGift>>& friendGiftList);
void ApplyFriendGift();
engine::Routine ApplyFriendGiftChanges(Changes<Kivra::FriendGiftChangeBase> changes);

}  // namespace Jobs
