#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"

#include <vector>

namespace Kivra {
class TreeFruitCollectAck;
class TreeRemoveAck;
}  // namespace Kivra

// Fruit trees, and the work on them. A callback runs after every answer, behind the answer's own jobs.
namespace NetworkHelper {

Context SendTreeAdd(std::int32_t treeRef, std::shared_ptr<Kivra::GrPos> pos, GOAction<bool>::Pointer nextFun,
                    std::shared_ptr<Kivra::AvatarMoneyPay> cost);
Context SendTreeMove(std::int32_t treeNo, std::shared_ptr<Kivra::GrPos> pos);
// A caller who fells them one by one takes each out of the town when its turn comes.
Context SendTreeRemove(std::vector<std::int32_t> treeNoList, std::vector<std::int32_t> treeRefList,
                       Core::Action<std::shared_ptr<Kivra::TreeRemoveAck>> ackHandler, bool callerRemoves = false);
// The caller changes the trees, as each is shaken.
Context SendTreePickFruit(std::vector<std::int32_t> targetList,
                          Core::Action<std::shared_ptr<Kivra::TreeFruitCollectAck>> ackHandler);
// The wait ends at once, for crystals. Nothing is sent for a tree that is locked.
Context SendTreeFruitBearNow(std::int32_t treeNo, std::int32_t crystalSum, std::shared_ptr<LockableBase> data,
                             GOAction<>::Pointer underflowCrystalHandler);
Context SendTreeRevive(std::int32_t treeNo, std::int32_t treeRef);
Context SendTreeFruitWater(std::int32_t treeId, engine::Vector3 position);

}  // namespace NetworkHelper
