#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

// Jobs for the statues of the town that can be worshipped.
namespace Jobs {

void SetWorpShipData(const std::vector<std::shared_ptr<Kivra::ActBuilding>>& actBuildingList);
void ApplyActivityBuilding();
// WorShipStatueSbtReqJob() asks the server for the contracts that the player's statues come from.
engine::Routine WorShipStatueSbtReqJob();
engine::Routine ApplyWorShipData(std::vector<std::string> contractAddressList);
engine::Routine ApplyWorShipActBuilding(Changes<Kivra::ActBuildingChangeBase> changes);
engine::Routine ApplyWorShipAvatarActBuilding(Changes<Kivra::AvatarActBuildingChangeBase> changes);
// Lets the player's character pray if `isStillHere` returns true. Calls `action` a second later in any case.
engine::Routine StarWorShipStuateAni(std::function<bool()> isStillHere, Core::Action<> action);

}  // namespace Jobs
