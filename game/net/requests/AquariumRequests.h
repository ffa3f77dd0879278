#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// Requests about a town's aquarium and its fish.
namespace NetworkHelper {

// These call `ackHandler` after every answer.
Context SendAquariumAdd(std::int32_t aquariumRefID, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                        GOAction<bool>::Pointer ackHandler, std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendAquariumMove(std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer ackHandler);
Context SendAquariumComplete(Core::Action<> ackHandler);
Context SendAquariumCompleteNow(std::int32_t aquariumRefID, std::int32_t costCrystalSum, Core::Action<> ackHandler,
                                Core::Action<> underflowCrystalHandler);

// `aquariumRefID` is the design of the next grade.
Context SendAquariumUpgrade(std::int32_t aquariumRefID);

Context SendAquariumFishAdd(std::int32_t fishRefID, std::int16_t fishGrade, std::int32_t fishSize);
// Calls `ackHandler` only after the fish is sold.
Context SendAquariumFishSell(std::int32_t fishNo, std::int32_t fishRefID, GOAction<>::Pointer ackHandler);

// Collects the coins that the fish have earned, which fly in from `target`. Nothing is sent while the aquarium is
// locked.
Context SendAquariumFishRewardCollect(std::int32_t reward, engine::Ref<engine::SceneObject> target);

Context SendAquariumFishFeed(Kivra::Blueprint::FishHabitat habitat);
Context SendAquariumFishFeedRewardCollect(Kivra::Blueprint::FishHabitat habitat);

}  // namespace NetworkHelper
