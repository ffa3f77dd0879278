#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// Jobs for the fields.
namespace Jobs {

void SetFarmData(const std::vector<std::shared_ptr<Kivra::Farm>>& farmList);
void ApplyFarm();
void UpdateFarmData(const std::vector<std::shared_ptr<Kivra::FarmChangeBase>>& changes);
void ApplyFarm(const std::vector<std::shared_ptr<Kivra::FarmChangeBase>>& changes);
// If `isRefreTutor` is true, the next lesson may begin afterwards.
engine::Routine ApplyFarmChange(std::vector<std::shared_ptr<Kivra::FarmChangeBase>> changes, bool isRefreTutor);

// Shows what star seeds have become. `action` applies the harvest: it is called when the screen closes, or at once if
// no screen is shown.
engine::Routine ShowStarSeedCollect(std::vector<std::pair<std::int32_t, std::int32_t>> products,
                                    std::vector<std::shared_ptr<Kivra::AvatarMoneyChangeBase>> moneyChanges,
                                    Core::Action<> action);

}  // namespace Jobs
