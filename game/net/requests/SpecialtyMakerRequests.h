#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/Log.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// The makers of the town's specialties. (The beginning of it.)
namespace NetworkHelper {

// What it has made flies in from that place of the town. nextFun follows every answer.
void SendSpecialtyMakerCollect(std::int64_t specialtyNo, std::int32_t specialtyMakerRefID, engine::Vector3 position,
                               GOAction<>::Pointer nextFun);

inline void SendSpecialtyMakerAdd(std::int32_t /*specialtyMakerRefID*/, std::shared_ptr<Kivra::GrPos>,
                                  Kivra::Blueprint::Direction, GOAction<>::Pointer /*nextFun*/) {
  engine::Pending("NetworkHelper.SendSpecialtyMakerAdd");
}
inline void SendSpecialtyMakerMove(std::int32_t /*specialtyNo*/, std::shared_ptr<Kivra::GrPos>,
                                   Kivra::Blueprint::Direction, GOAction<>::Pointer /*nextFun*/) {
  engine::Pending("NetworkHelper.SendSpecialtyMakerMove");
}
inline void SendSpecialtyMakerRemove(std::int32_t /*specialtyNo*/) {
  engine::Pending("NetworkHelper.SendSpecialtyMakerRemove");
}

}  // namespace NetworkHelper
