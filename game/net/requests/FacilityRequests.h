#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// Requests that buy, build, move and store facilities. They call `nextFun` or `ackHandler` after every answer.
namespace NetworkHelper {

Context SendFacilityAdd(std::int32_t facilityRefId, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                        GOAction<bool>::Pointer nextFun, std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendFacilityMove(std::int64_t facilityNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir,
                         GOAction<bool>::Pointer nextFun = {});

// The first request completes the facility when its time is over, and uses up the materials. The second skips that time
// for crystals.
Context SendFacilityComplete(std::int64_t facilityNo, std::int32_t facilityRefId, Core::Action<> ackHandler);
Context SendFacilityTimeSkip(std::int64_t facilityNo, std::int32_t faclityRefID, std::int32_t costCrystalSum,
                             Core::Action<> ackHandler, Core::Action<> underflowCrystalHandler);

// These put a facility into the storage, and take it out again.
Context SendFacilityInvenAdd(std::int64_t facilityNo, std::int32_t facilityRefId);
Context SendFacilityInvenRemove(std::int32_t facilityRefId, std::shared_ptr<Kivra::GrPos> pos,
                                Kivra::Blueprint::Direction dir, GOAction<bool>::Pointer nextFun);

}  // namespace NetworkHelper
