#pragma once

#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

// Jobs for the gifts that friends have left in the town.
namespace Jobs {

void SetFriendGiftData(const std::vector<std::shared_ptr<Kivra::FriendGift>>& friendGiftList);
void ApplyFriendGift();
void UpdateFriendGiftData(const Changes<Kivra::FriendGiftChangeBase>& changes);
void ApplyFriendGift(const Changes<Kivra::FriendGiftChangeBase>& changes);
engine::Routine ApplyFriendGiftChanges(Changes<Kivra::FriendGiftChangeBase> changes);

}  // namespace Jobs
