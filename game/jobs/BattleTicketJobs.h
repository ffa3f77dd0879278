#pragma once

#include "engine/routine/Routine.h"
#include "schema/wire/Forward.h"

#include <memory>

// The season pass. (The beginning of it.)
namespace Jobs {

engine::Routine ApplyBattleTicketDataChange(std::shared_ptr<Kivra::BattleTicketInfo> info);

}  // namespace Jobs
