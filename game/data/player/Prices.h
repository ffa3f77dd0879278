#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/design/Forward.h"

#include <cstdint>
#include <memory>

enum class IdentifierType : std::int32_t;

// What things cost and bring.
namespace DataHelper {

// The crystals for which a wait ends at once, by what is waited for; 0 when it is over.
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

// Whether the player's next building of a kind is finished at once for nothing: a beginner's workshop is, and the first
// facility.
bool IsBuildTimeSkippedFree(IdentifierType building);

// The crystals for missing items.
std::int32_t CalcCrystalOnItemPrice(std::int32_t itemRefID, std::int64_t count);

// The coins that an aquarium has earned by now, and when it earns no more.
std::int32_t CalcAquariumReward(std::int32_t remainFishReward, engine::DateTime fishRewardStartAt,
                                float fishRewardPerTime, std::int32_t coinLimit);
engine::DateTime CalcAquariumMaxRewardTime(std::int32_t remainFishReward, engine::DateTime fishRewardStartAt,
                                           float fishRewardPerTime, std::int32_t coinLimit);

// What the next animal of a kind costs in the town that is shown: more with each full ranch.
std::int32_t CalcCurrentLivestockPrice(const Kivra::Blueprint::Livestock& targetRef);

// The next larger building; nothing after the largest.
std::shared_ptr<Kivra::Blueprint::House> GetNextGradeHouse(std::int32_t grade);
std::shared_ptr<Kivra::Blueprint::Shop> GetNextGradeShop(Kivra::Blueprint::ShopType type, std::int32_t grade);

}  // namespace DataHelper
