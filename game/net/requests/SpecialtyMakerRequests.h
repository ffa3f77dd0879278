#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// Requests about the makers of the town's specialties. They call `nextFun` and `ackHandler` after every answer.
namespace NetworkHelper {

// These place a maker from the player's storage, put it back there, and move it.
Context SendSpecialtyMakerAdd(std::int32_t specialtyMakerRefID, std::shared_ptr<Kivra::GrPos> pos,
                              Kivra::Blueprint::Direction direction, GOAction<bool>::Pointer nextFun);
Context SendSpecialtyMakerRemove(std::int64_t specialtyNo);
Context SendSpecialtyMakerMove(std::int64_t specialtyNo, std::shared_ptr<Kivra::GrPos> pos,
                               Kivra::Blueprint::Direction direction, GOAction<bool>::Pointer nextFun);

// The owner chooses who may help at a maker, a visitor offers help, and the owner accepts or declines it.
Context SendSpecialtyMakerHanderTarget(std::int64_t specialtyNo, Kivra::SpecialtyMakerHanderTargetType handerTarget);
Context SendSpecialtyMakerHand(std::int64_t specialtyNo, std::int32_t specialtyRefID, std::int64_t guildId);
Context SendSpecialtyMakerHanderConfirm(std::int64_t specialtyNo, std::int32_t specialtyMakerRefID,
                                        std::int64_t handerID, bool handerAccept);
Context SendAvatarSpecialtyMakerHandCoolTimeSkip(std::int32_t costCrystal, GOAction<>::Pointer nextFun);

// The product flies in from `position` in the town.
Context SendSpecialtyMakerCollect(std::int64_t specialtyNo, std::int32_t specialtyMakerRefID, engine::Vector3 position,
                                  GOAction<>::Pointer nextFun);

// The first request raises the maker's level. The second raises its grade, which uses up a stored maker of the same
// group.
Context SendSpecialtyMakerLevelUp(std::int64_t specialtyNo, GOAction<>::Pointer ackHandler = {},
                                  GOAction<>::Pointer successHandler = {});
Context SendSpecialtyMakerUpgrade(std::int64_t specialtyNo, std::int32_t materialSpecialtyRef,
                                  GOAction<>::Pointer ackHandler = {}, GOAction<>::Pointer successHandler = {});

}  // namespace NetworkHelper
