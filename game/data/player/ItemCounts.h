#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

class AssoicationData;
class MyAvatarData;
class StorageStuffData;

// How many the player has of what, and what comes of it.
namespace DataHelper {

// Each takes over the new count of one item.
void ChangeClothBagItemCount(MyAvatarData& avatarData, const Kivra::ClothBagChangeItemCount& change);
void ChangeFurnitureCount(MyAvatarData& avatarData, const Kivra::FurnitureItemChangeCount& change);
void ChangeSiloCount(MyAvatarData& avatarData, const Kivra::SiloItemChangeCount& change);
void ChangeBarnCount(MyAvatarData& avatarData, const Kivra::BarnItemChangeCount& change);
void ChangeArtifactCount(MyAvatarData& avatarData, const Kivra::ArtifactItemChangeCount& change);
void ChangeSpecialtyCount(MyAvatarData& avatarData, const Kivra::SpecialtyItemChangeCount& change);
void ChangeTicketCount(MyAvatarData& avatarData, const Kivra::TicketItemChangeCount& change);
void ChangeAssoicaSiloCount(AssoicationData& assoicationData, const Kivra::SiloItemChangeCount& change);
void ChangeAssoicaBarnCount(AssoicationData& assoicationData, const Kivra::BarnItemChangeCount& change);

// The player's silo or barn, wherever stuff of that type is kept.
std::shared_ptr<StorageStuffData> GetStorage(Kivra::Blueprint::StuffType type);

// Whether one of the two holds enough of each material. What one holds is not added to what the other does.
bool IsEnoughOrder(const StorageStuffData& seedData, const StorageStuffData& storageData,
                   const std::vector<std::shared_ptr<Kivra::MaterialItem>>& items);
bool IsEnoughOrder(const StorageStuffData& seedData, const StorageStuffData& storageData, std::int32_t itemRefID,
                   std::int32_t count);
// Whether giving away so much would leave the player without any of a crop to sow, apart from what is reserved.
bool IsEmptyCropAfterSupply(std::int32_t stuffRefID, std::int64_t count, std::int32_t reservedCount);
// The lightning tickets that end a factory's work at once.
std::int32_t NeedLightningTicketCount(engine::DateTime endAt);

}  // namespace DataHelper
