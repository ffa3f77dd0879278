#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// Facilities are bought, built, moved and put away. What follows a request follows it whatever its
// result.
namespace NetworkHelper {

Context SendFacilityAdd(std::int32_t facilityRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                        GOAction<bool>::Pointer nextFun, std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendFacilityMove(std::int64_t facilityNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer nextFun = {});

// With its materials, when its time is over; and that time, for crystals.
Context SendFacilityComplete(std::int64_t facilityNo, std::int32_t facilityRefId, Core::Action<> ackHandler);
Context SendFacilityTimeSkip(std::int64_t facilityNo, std::int32_t faclityRefID, std::int32_t costCrystalSum,
                             Core::Action<> ackHandler, Core::Action<> underflowCrystalHandler);

// Into the storage, and out of it.
Context SendFacilityInvenAdd(std::int64_t facilityNo, std::int32_t facilityRefId);
Context SendFacilityInvenRemove(std::int32_t facilityRefId, std::shared_ptr<Kivra::GrPos> pos,
                                Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun);

}  // namespace NetworkHelper
