#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

enum class IdentifierType : std::int32_t;

// Prices and earnings.
namespace DataHelper {

// Return the price in crystals for ending a wait at once, or 0 if the wait is over. There is one function for each kind
// of wait.
std::int32_t CalcCrystalOnSkipProductionTime(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipBuildTime(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipDwellerOrderTime(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipBoardOrderWaiting(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipLetterWaiting(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipPondFishingTokenWaiting(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipSpecialtyHand(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipFactoryProduct(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipFarmProduct(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipLivestockProduct(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipTreeProduct(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipAdvertPaper(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipGuildRaceOrder(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipArtifactMixer(engine::DateTime endAt);
std::int32_t CalcCrystalOnSkipLadderGame(engine::DateTime endAt);

// Whether the player can end the construction of this kind of building without payment. This applies to workshops while
// the player's level is low, and to the first facilities.
bool IsBuildTimeSkippedFree(IdentifierType building);

// Returns the price in crystals for missing items.
std::int32_t CalcCrystalOnItemPrice(std::int32_t itemRefID, std::int64_t count);

// Return the coins that an aquarium has earned so far, and the time at which it is full.
std::int32_t CalcAquariumReward(std::int32_t remainFishReward, engine::DateTime fishRewardStartAt,
                                float fishRewardPerTime, std::int32_t coinLimit);
engine::DateTime CalcAquariumMaxRewardTime(std::int32_t remainFishReward, engine::DateTime fishRewardStartAt,
                                           float fishRewardPerTime, std::int32_t coinLimit);

// Returns the price of the next animal of this kind on the shown land. It rises when one ranch is full, and again when
// two are.
std::int32_t CalcCurrentLivestockPrice(const Kivra::Blueprint::Livestock& targetRef);

// Return the building of the next grade, or nullptr if there is none.
std::shared_ptr<Kivra::Blueprint::House> GetNextGradeHouse(std::int32_t grade);
std::shared_ptr<Kivra::Blueprint::Shop> GetNextGradeShop(Kivra::Blueprint::ShopType type, std::int32_t grade);

}  // namespace DataHelper
