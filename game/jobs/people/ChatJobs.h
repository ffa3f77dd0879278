#pragma once

#include "game/jobs/Changes.h"

// Jobs for the messages in the chats.
namespace Jobs {

engine::Routine ApplyChatChanges(Changes<Kivra::ChatChangeBase> changes, Kivra::ActivityRewardStatus frameStatus,
                                 Kivra::ActivityRewardType frameType);
engine::Routine ApplyOneToOneChatChanges(Changes<Kivra::OneToOneChatChangeBase> changes,
                                         Kivra::ActivityRewardStatus frameStatus, Kivra::ActivityRewardType frameType);
// Announces that a player has harvested stars.
engine::Routine ApplyDropStarInfo(std::shared_ptr<Kivra::DropStarInfo> dropStarInfo);

}  // namespace Jobs
