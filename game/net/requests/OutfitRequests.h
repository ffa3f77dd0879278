#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/net/requests/Context.h"
#include "schema/design/Forward.h"

// How the player's avatar looks, and its clothes.
namespace NetworkHelper {

// What it was born with is replaced: once for nothing, afterwards for crystals. After these two and the hairdresser's,
// the character is dressed as the avatar's data says, whatever it has tried on and whatever the answer is.
Context SendOutfitOriginReplace(Kivra::Blueprint::Gender gender, std::int32_t faceRef, std::int32_t skinColorRef,
                                std::int32_t hairRef, std::int32_t hairColorRef);
Context SendOutfitOriginReplaceCrystal(Kivra::Blueprint::Gender gender, std::int32_t faceRef, std::int32_t skinColorRef,
                                       std::int32_t hairRef, std::int32_t hairColorRef);
Context SendOutfitBeautyReplace(std::int32_t faceRefId, std::int32_t skinColorRefID, std::int32_t hairRefId,
                                std::int32_t hairColorRefID);

Context SendOutfitAdd(std::int32_t equipmentRef);
Context SendOutfitRemove(Kivra::Blueprint::Socket socket);

// From its bag into the cabinet, and back.
Context SendClothCabinetAddItem(std::int32_t equipmentRef);
Context SendClothBagAddItem(std::int32_t equipmentRef);
Context SendClothBagCapacityExpand(std::int32_t clothBagRef, Kivra::Blueprint::ClothBagType clothBagType);

Context SendClothCollectionReward(std::int32_t collectionRefID, GOAction<>::Pointer equipHandler);

}  // namespace NetworkHelper
