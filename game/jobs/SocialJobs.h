#pragma once

#include "engine/routine/Routine.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>

// Jobs for the player's friends, and for others whom the player has met.
namespace Jobs {

// AddVisitData() adds the owner of the shown town to the list of players whom the player has visited.
engine::Routine AddVisitData();
engine::Routine ApplyAvatarSocialInfo(std::int64_t avatarId, std::shared_ptr<Kivra::AvatarPreview> preview);

// These add a page to one of the player's lists. If the page is nullptr, nothing changes.
engine::Routine ApplyFriendList(std::shared_ptr<Kivra::FriendPaper> friendPaper);
engine::Routine ApplyFollowerList(std::shared_ptr<Kivra::FriendPaper> followerPaper);
engine::Routine ApplyHelperList(std::shared_ptr<Kivra::FriendPaper> helperPaper);
engine::Routine ApplySupplyHelpNeederList(std::shared_ptr<Kivra::FriendNeedHelpPaper> helpNeederPaper);
engine::Routine ApplyHandHelpNeederList(std::shared_ptr<Kivra::FriendNeedHelpPaper> helpNeederPaper);
engine::Routine ApplyCareHelpNeeder(std::shared_ptr<Kivra::FriendNeedHelpPaper> careNeederPaper);
// These are for friends from the linked social network.
engine::Routine ApplyFBFriendList(std::shared_ptr<Kivra::FriendPaper> fbFriendPaper);
engine::Routine ApplyFBFriendChanges(Changes<Kivra::FriendChangeBase> friendChanges);

engine::Routine ApplyFriendChanges(Changes<Kivra::FriendChangeBase> changes, std::int64_t friendId,
                                   std::string nickName);
engine::Routine ApplyBlockAvatarChange(Changes<Kivra::BlockAvatarChangeBase> changes);

}  // namespace Jobs
