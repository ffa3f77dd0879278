#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// The makers of the town's specialties. nextFun and ackHandler follow every answer.
namespace NetworkHelper {

// Out of the player's storage, and back into it.
Context SendSpecialtyMakerAdd(std::int32_t specialtyMakerRefID, std::shared_ptr<Kivra::GrPos> pos,
                              Kivra::Blueprint::Direction direction, GOAction<bool>::Pointer nextFun);
Context SendSpecialtyMakerRemove(std::int64_t specialtyNo);
Context SendSpecialtyMakerMove(std::int64_t specialtyNo, std::shared_ptr<Kivra::GrPos> pos,
                               Kivra::Blueprint::Direction direction, GOAction<bool>::Pointer nextFun);

// The owner says who may lend a hand; a visitor offers one; the owner takes it or not.
Context SendSpecialtyMakerHanderTarget(std::int64_t specialtyNo, Kivra::SpecialtyMakerHanderTargetType handerTarget);
Context SendSpecialtyMakerHand(std::int64_t specialtyNo, std::int32_t specialtyRefID, std::int64_t guildId);
Context SendSpecialtyMakerHanderConfirm(std::int64_t specialtyNo, std::int32_t specialtyMakerRefID,
                                        std::int64_t handerID, bool handerAccept);
Context SendAvatarSpecialtyMakerHandCoolTimeSkip(std::int32_t costCrystal, GOAction<>::Pointer nextFun);

// What it has made flies in from that place of the town.
Context SendSpecialtyMakerCollect(std::int64_t specialtyNo, std::int32_t specialtyMakerRefID, engine::Vector3 position,
                                  GOAction<>::Pointer nextFun);

// To the next level; to the next grade, for which a stored maker of the same group is used up.
Context SendSpecialtyMakerLevelUp(std::int64_t specialtyNo, GOAction<>::Pointer ackHandler = {},
                                  GOAction<>::Pointer successHandler = {});
Context SendSpecialtyMakerUpgrade(std::int64_t specialtyNo, std::int32_t materialSpecialtyRef,
                                  GOAction<>::Pointer ackHandler = {}, GOAction<>::Pointer successHandler = {});

}  // namespace NetworkHelper
