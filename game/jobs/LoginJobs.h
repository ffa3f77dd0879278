#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Jobs that apply or request the player's data after a login.
namespace Jobs {

// Applies all of the player's data. `townID` is the player's own town, even if another one is visited.
engine::Routine ApplyMyData(std::shared_ptr<Kivra::AvatarBag> po, std::int64_t townID);
// These request more data from the servers.
engine::Routine ActivityBagDataJob();
engine::Routine IndividualRankingJob();
engine::Routine NoticeDataJob();
engine::Routine BattleTicketAddJob();

}  // namespace Jobs
