#pragma once

#include "game/data/player/MyAvatarData.h"

// Totals of the asset changes in a server's answer.
namespace DataHelper {

template <class Change>
using Changes = std::vector<std::shared_ptr<Change>>;
using Acquisitions = std::vector<MyAvatarData::AssetAcquisition>;

// Return the sum of all gains, without the losses.
std::int32_t GetCoinDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes);
std::int32_t GetCrystalDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes);
std::int32_t GetHeartDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes);
// Set `deltaEarn` to the sum of all gains and `deltaConsume` to that of all losses, which is negative.
void GetCoinDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t& deltaEarn,
                  std::int32_t& deltaConsume);
void GetCrystalDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t& deltaEarn,
                     std::int32_t& deltaConsume);
void GetHeartDelta(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t& deltaEarn,
                   std::int32_t& deltaConsume);
std::int32_t GetExpDelta(const Changes<Kivra::AvatarLevelChangeBase>& changes);
// Returns the fame points gained, or the total points if the player has a new fame title. The last change counts.
std::int32_t GetFameDelta(const Changes<Kivra::FameChangeBase>& changes);

// These reduce the changes by what the player has already been shown, and return the sum of the rest.
std::int32_t AdjustExp(const Changes<Kivra::AvatarLevelChangeBase>& changes, std::int32_t reservedExps);
std::int64_t AdjustSkillExp(const Changes<Kivra::SkillChangeBase>& changes, std::int64_t reservedExps);
std::int32_t AdjustCoin(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t reservedCoinDelta);
std::int32_t AdjustCrystal(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t reservedCrystalDelta);
std::int32_t AdjustHeart(const Changes<Kivra::AvatarMoneyChangeBase>& changes, std::int32_t reservedHeartDelta);

// Return the items gained.
Acquisitions GetAcquiredArtifacts(const Changes<Kivra::ArtifactChangeBase>& changes);
Acquisitions GetAcquiredSpecialties(const Changes<Kivra::SpecialtyChangeBase>& changes);
Acquisitions GetAcquiredEquipments(const Changes<Kivra::ClothBagChangeBase>& changes);
Acquisitions GetAcquiredFurnitures(const Changes<Kivra::FurnitureChangeBase>& changes);
Acquisitions GetAcquiredTickets(const Changes<Kivra::TicketChangeBase>& changes);
// Returns the crops gained, then stuff, then furniture. Several gains of the same crop or stuff are added up.
Acquisitions GetAcquiredItems(const Changes<Kivra::SiloChangeBase>& siloChanges,
                              const Changes<Kivra::BarnChangeBase>& barnChanges,
                              const Changes<Kivra::FurnitureChangeBase>& furnitureChanges);

}  // namespace DataHelper
