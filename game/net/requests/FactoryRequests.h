#pragma once

#include "game/foundation/Action.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

class FactoryData;

// Requests about factories as buildings, and about their skins and skills. Callbacks run after every answer.
namespace NetworkHelper {

Context SendFactoryAdd(std::int32_t factoryRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                       GOAction<bool>::Pointer nextFun, std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendFactoryMove(std::int64_t factoryId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                        GOAction<bool>::Pointer nextFun);
Context SendFactoryRemove(std::int64_t factoryId, std::int32_t factoryRefID);
// The first request completes the factory when its time is over, the second before that, for crystals.
Context SendFactoryComplete(std::int64_t factoryId, Core::Action<> ackHandler);
Context SendFactoryCompleteNow(std::int64_t factoryId, std::int32_t factoryRefID, std::int32_t costCrystalSum);
Context SendFactoryCapacityUpgrade(const FactoryData& data, std::int16_t capacity);

Context SendFactorySkinBuy(std::int32_t skinRef);
Context SendFactorySkinApply(std::int32_t skinRef);
Context SendFactorySkillAdd(std::int32_t skillRef);

}  // namespace NetworkHelper
