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

// Numbers of the items that the player or the guild has, and checks that depend on them.
namespace DataHelper {

// Each of these sets the new count of one item.
void ChangeClothBagItemCount(MyAvatarData& avatarData, const Kivra::ClothBagChangeItemCount& change);
void ChangeFurnitureCount(MyAvatarData& avatarData, const Kivra::FurnitureItemChangeCount& change);
void ChangeSiloCount(MyAvatarData& avatarData, const Kivra::SiloItemChangeCount& change);
void ChangeBarnCount(MyAvatarData& avatarData, const Kivra::BarnItemChangeCount& change);
void ChangeArtifactCount(MyAvatarData& avatarData, const Kivra::ArtifactItemChangeCount& change);
void ChangeSpecialtyCount(MyAvatarData& avatarData, const Kivra::SpecialtyItemChangeCount& change);
void ChangeTicketCount(MyAvatarData& avatarData, const Kivra::TicketItemChangeCount& change);
void ChangeAssoicaSiloCount(AssoicationData& assoicationData, const Kivra::SiloItemChangeCount& change);
void ChangeAssoicaBarnCount(AssoicationData& assoicationData, const Kivra::BarnItemChangeCount& change);

// Returns the player's silo or barn, depending on where stuff of this type is kept.
std::shared_ptr<StorageStuffData> GetStorage(Kivra::Blueprint::StuffType type);

// Whether there is enough of each material in one of the two stores. The amounts in both are not added up.
bool IsEnoughOrder(const StorageStuffData& seedData, const StorageStuffData& storageData,
                   const std::vector<std::shared_ptr<Kivra::MaterialItem>>& items);
bool IsEnoughOrder(const StorageStuffData& seedData, const StorageStuffData& storageData, std::int32_t itemRefID,
                   std::int32_t count);
// Whether giving away `count` of a crop could leave the player without seeds of it. `reservedCount` pieces do not count
// as seeds.
bool IsEmptyCropAfterSupply(std::int32_t stuffRefID, std::int64_t count, std::int32_t reservedCount);
// Returns the number of lightning tickets that are needed to end a factory's work at once.
std::int32_t NeedLightningTicketCount(engine::DateTime endAt);

}  // namespace DataHelper
