#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// What the answer to a login visit brings for the player.
namespace Jobs {

// The player's data, all of it. The town is the player's own, even when it is another one that is visited.
engine::Routine ApplyMyData(std::shared_ptr<Kivra::AvatarBag> po, std::int64_t townID);
// These ask the servers for more.
engine::Routine ActivityBagDataJob();
engine::Routine IndividualRankingJob();
engine::Routine NoticeDataJob();
engine::Routine BattleTicketAddJob();

}  // namespace Jobs
