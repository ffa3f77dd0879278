#pragma once

#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the server changes on the fields.
namespace Jobs {

void SetFarmData(const std::vector<std::shared_ptr<Kivra::Farm>>& farmList);
void ApplyFarm();
void UpdateFarmData(const std::vector<std::shared_ptr<Kivra::FarmChangeBase>>& changes);
void ApplyFarm(const std::vector<std::shared_ptr<Kivra::FarmChangeBase>>& changes);
// With isRefreTutor the next tutorial may follow.
engine::Routine ApplyFarmChange(std::vector<std::shared_ptr<Kivra::FarmChangeBase>> changes, bool isRefreTutor);

// Shows what star seeds have become. The action holds the harvest: it runs when the show is over, or at once without
// one.
engine::Routine ShowStarSeedCollect(std::vector<std::pair<std::int32_t, std::int32_t>> products,
                                    std::vector<std::shared_ptr<Kivra::AvatarMoneyChangeBase>> moneyChanges,
                                    Core::Action<> action);

}  // namespace Jobs
