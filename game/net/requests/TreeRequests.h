#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include <vector>

namespace Kivra {
class TreeFruitCollectAck;
class TreeRemoveAck;
}  // namespace Kivra

// Requests about fruit trees and the work on them. `nextFun` and `ackHandler` are called after every answer, when the
// answer's own jobs have run.
namespace NetworkHelper {

Context SendTreeAdd(std::int32_t treeRef, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun,
                    std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendTreeMove(std::int32_t treeNo, std::shared_ptr<Kivra::GrPos> pos);
// With `callerRemoves`, the caller takes the trees out of the town itself, as they are felled one by one.
Context SendTreeRemove(std::vector<std::int32_t> treeNoList, std::vector<std::int32_t> treeRefList,
                       Core::Action<std::shared_ptr<Kivra::TreeRemoveAck>> ackHandler, bool callerRemoves = false);
// The caller changes the trees itself, as they are shaken one by one.
Context SendTreePickFruit(std::vector<std::int32_t> targetList,
                          Core::Action<std::shared_ptr<Kivra::TreeFruitCollectAck>> ackHandler);
// Lets the tree bear fruit at once, for crystals. `data` is the tree's lock; nothing is sent while it is locked.
Context SendTreeFruitBearNow(std::int32_t treeNo, std::int32_t crystalSum, std::shared_ptr<LockableBase> data,
                             GOAction<>::Pointer underflowCrystalHandler);
Context SendTreeRevive(std::int32_t treeNo, std::int32_t treeRef);
Context SendTreeFruitWater(std::int32_t treeId, engine::Vector3 position);

}  // namespace NetworkHelper
