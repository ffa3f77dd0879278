#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// Requests about the looks and the clothes of the player's avatar.
namespace NetworkHelper {

// These replace the looks with which the avatar was made: the first request once and for free, the second for crystals.
// After the answer to them or to SendOutfitBeautyReplace(), the character wears its stored outfit, and no longer what
// it was trying on.
Context SendOutfitOriginReplace(Kivra::Blueprint::Gender gender, std::int32_t faceRef, std::int32_t skinColorRef,
                                std::int32_t hairRef, std::int32_t hairColorRef);
Context SendOutfitOriginReplaceCrystal(Kivra::Blueprint::Gender gender, std::int32_t faceRef, std::int32_t skinColorRef,
                                       std::int32_t hairRef, std::int32_t hairColorRef);
Context SendOutfitBeautyReplace(std::int32_t faceRefId, std::int32_t skinColorRefID, std::int32_t hairRefId,
                                std::int32_t hairColorRefID);

Context SendOutfitAdd(std::int32_t equipmentRef);
Context SendOutfitRemove(Kivra::Blueprint::Socket socket);

// The first two requests move clothes from the avatar's bag into the cabinet, and back.
Context SendClothCabinetAddItem(std::int32_t equipmentRef);
Context SendClothBagAddItem(std::int32_t equipmentRef);
Context SendClothBagCapacityExpand(std::int32_t clothBagRef, Kivra::Blueprint::ClothBagType clothBagType);

Context SendClothCollectionReward(std::int32_t collectionRefID, GOAction<>::Pointer equipHandler);

}  // namespace NetworkHelper
