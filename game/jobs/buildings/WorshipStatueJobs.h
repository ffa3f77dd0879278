#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "game/jobs/Changes.h"
#include "schema/wire/Forward.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

// The statues of the town that can be worshipped.
namespace Jobs {

void SetWorpShipData(const std::vector<std::shared_ptr<Kivra::ActBuilding>>& actBuildingList);
void ApplyActivityBuilding();
// Asks the server which of the player's statues are tokens.
engine::Routine WorShipStatueSbtReqJob();
engine::Routine ApplyWorShipData(std::vector<std::string> contractAddressList);
engine::Routine ApplyWorShipActBuilding(Changes<Kivra::ActBuildingChangeBase> changes);
engine::Routine ApplyWorShipAvatarActBuilding(Changes<Kivra::AvatarActBuildingChangeBase> changes);
// The player prays, unless they have turned to something else; the action follows.
engine::Routine StarWorShipStuateAni(std::function<bool()> isStillHere, Core::Action<> action);

}  // namespace Jobs
