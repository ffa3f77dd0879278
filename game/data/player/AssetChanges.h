#pragma once

#include "game/data/player/MyAvatarData.h"

// What the changes come to that a server's answer lists.
namespace DataHelper {

template <class Change>
using Changes = std::vector<std::shared_ptr<Change>>;
using Acquisitions = std::vector<MyAvatarData::AssetAcquisition>;

// What was gained; losses are left out.
std::int32_t GetCoinDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes);
std::int32_t GetCrystalDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes);
std::int32_t GetHeartDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes);
// What was gained and what was spent, the latter below zero.
void GetCoinDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t& deltaEarn,
                  std::int32_t& deltaConsume);
void GetCrystalDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t& deltaEarn,
                     std::int32_t& deltaConsume);
void GetHeartDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t& deltaEarn,
                   std::int32_t& deltaConsume);
std::int32_t GetExpDelta(const Changes<Kivra::AvatarLevelChangeBase>& changes);
// The points gained, or the points in all when the fame itself has changed. The last change decides.
std::int32_t GetFameDelta(const Changes<Kivra::FameChangeBase>& changes);

// These take out of the changes what the player has been shown already, and give the sum of what is left.
std::int32_t AdjustExp(const Changes<Kivra::AvatarLevelChangeBase>& changes, std::int32_t reservedExps);
std::int64_t AdjustSkillExp(const Changes<Kivra::SkillChangeBase>& changes, std::int64_t reservedExps);
std::int32_t AdjustCoin(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t reservedCoinDelta);
std::int32_t AdjustCrystal(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t reservedCrystalDelta);
std::int32_t AdjustHeart(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t reservedHeartDelta);

// What was gained, item by item.
Acquisitions GetAcquiredArtifacts(const Changes<Kivra::ArtifactChangeBase>& changes);
Acquisitions GetAcquiredSpecialties(const Changes<Kivra::SpecialtyChangeBase>& changes);
Acquisitions GetAcquiredEquipments(const Changes<Kivra::ClothBagChangeBase>& changes);
Acquisitions GetAcquiredFurnitures(const Changes<Kivra::FurnitureChangeBase>& changes);
Acquisitions GetAcquiredTickets(const Changes<Kivra::TicketChangeBase>& changes);
// Crops, then stuff, then furniture. Several gains of a crop or of stuff are one.
Acquisitions GetAcquiredItems(const Changes<Kivra::SiloChangeBase>& siloChanges,
                              const Changes<Kivra::BarnChangeBase>& barnChanges,
                              const Changes<Kivra::FurnitureChangeBase>& furnitureChanges);

}  // namespace DataHelper
