#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

namespace Kivra {
enum class FieldPetResult : std::int32_t;
class FieldPetCareAck;
}  // namespace Kivra
class AssetArgs;
enum class ElfPetFollowTarget;

// Requests about pets and elves. A pet is in the bag (PetItem), at its house (FieldPet) or at the player's side
// (MyPet).
namespace NetworkHelper {

using PetGoodsHandler = std::shared_ptr<GOAction<AssetArgs>>;

Context SendPetItemRemove(std::int32_t petItemNo, engine::Vector2 pos);
Context SendPetItemTransferFieldPet(std::int32_t petItemNo, std::shared_ptr<Kivra::GrPos> pos,
                                    Kivra::Blueprint::Direction dir);
Context SendPetItemTransferMyPet(std::int32_t petItemNo);
Context SendFieldPetMove(std::int32_t fieldPetNo, std::shared_ptr<Kivra::GrPos> pos, Kivra::Blueprint::Direction dir);
Context SendFieldPetRemove(std::int32_t fieldPetNo);
Context SendFieldPetTransferMyPet(std::int32_t fieldPetNo);
Context SendMyPetRemove();

Context SendMyPetLevelUp();
Context SendFieldPetLevelUp(std::int32_t fieldPetNo);
Context SendMyPetFeedPut(std::int32_t foodRef);
Context SendFieldPetCapacityExpand(std::int16_t newCapacity);
// `ackHandler` has to tell the player if the food is lacking.
Context SendFieldPetFeedPut(std::int32_t fieldPetNo, std::int32_t foodRef,
                            GOAction<Kivra::FieldPetResult>::Pointer ackHandler);

// With the first request, a visitor cares for the pet. With the second, the owner collects the reward for that.
Context SendFieldPetCare(engine::Vector3 pos, std::int32_t fieldPetNo,
                         Core::Action<std::shared_ptr<Kivra::FieldPetCareAck>> ackHandler);
Context SendFieldPetCareRewardCollect(engine::Vector3 pos, std::int32_t fieldPetNo, GOAction<>::Pointer resultFunc);

// `nextFun` gives the player what the pet has fetched. The request does that itself if the target of `nextFun` is gone.
Context SendMyPetSelectItemCollect(std::int32_t itemRefID, PetGoodsHandler nextFun, GOAction<>::Pointer failFun);
Context SendFieldPetSelectItemCollect(std::int32_t fieldPetNo, std::int32_t itemRefID, PetGoodsHandler nextFun,
                                      GOAction<>::Pointer failFun);
Context SendMyPetFactoryProductTimeSkip(GOAction<>::Pointer nextFun);
Context SendFieldPetFactoryProductTimeSkip(std::int32_t fieldPetNo, GOAction<>::Pointer nextFun);

Context SendPetShopEventBuy(std::int32_t petShopEventRef);

Context SendElfPetFollowReq(std::int64_t elfId, ElfPetFollowTarget followTarget, std::int64_t masterId);
// The player already has what the elf has fetched when `nextFun` is called.
Context SendElfSelectItemCollectReq(std::int64_t elfId, std::int32_t ItemRefId, PetGoodsHandler nextFun,
                                    GOAction<>::Pointer failFun);
Context SendElfFeedPutReq(std::int64_t elfId, std::int32_t foodRefId);

}  // namespace NetworkHelper
