/*
 * Computes crystal prices, livestock prices, aquarium earnings and the next building grade from
 * the design tables, the player's data and the server's clock. The functions that price the end of
 * a wait pass their own column of the time table to one shared template, so the rule for choosing
 * a row exists once. Nothing is stored here, so a result that depends on the clock can differ from
 * one call to the next.
 */
#include "game/data/player/Prices.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/production/RanchData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Building.h"
#include "schema/design/Constant.h"
#include "schema/design/Livestock.h"
#include "schema/design/Shop.h"
#include "schema/design/Stuff.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace DataHelper {

using Kivra::Blueprint::ConstantType;
using Kivra::Blueprint::TimeCost;

// A row of the table applies to waits that are longer than the previous row's limit and not longer than its own.
template <class Minutes>
static std::int32_t CalcCrystalOnSkip(engine::DateTime endAt, Minutes (TimeCost::*column)() const) {
  // Fractions of a minute count: with limits of 10 and 30, a wait of exactly 10 minutes takes the
  // first row and one of 10.5 minutes the second. The rows must be in ascending order of the
  // chosen column, because the lower bound of a row is the limit of the row before it.
  double minutes = (endAt - ServerNow()).TotalMinutes();
  if (minutes <= 0) return 0;
  std::int32_t previous = 0;
  for (const auto& row : BlueprintStorage::Instance().GetTimeCostList()) {
    std::int32_t limit = ((*row).*column)();
    if (previous < minutes && minutes <= limit) return row->Crystal();
    previous = limit;
  }
  return 0;
}

std::int32_t CalcCrystalOnSkipProductionTime(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::ProductionTime);
}
std::int32_t CalcCrystalOnSkipBuildTime(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::BuildTime);
}
// Both limits are inclusive: with a facility constant of 1, the skip is free while the data holds
// no facility or one. Other kinds of building give false.
bool IsBuildTimeSkippedFree(IdentifierType building) {
  const BlueprintStorage& design = BlueprintStorage::Instance();
  const DataManager& data = DataManager::Instance();
  if (building == IdentifierType::Factory) {
    return Me().Level <= design.GetConstantInt(ConstantType::FreePlayFactoryCompleteNowLevel);
  }
  return building == IdentifierType::Facility &&
         std::ssize(data.Facilities) <= design.GetConstantInt(ConstantType::FreePlayFirstFacilityBuildTimeSkip);
}
std::int32_t CalcCrystalOnSkipDwellerOrderTime(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::DwellerOrderTime);
}
std::int32_t CalcCrystalOnSkipBoardOrderWaiting(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::BoardOrderWaitingTime);
}
std::int32_t CalcCrystalOnSkipLetterWaiting(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::LetterTime);
}
std::int32_t CalcCrystalOnSkipPondFishingTokenWaiting(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::PondFishingTokenTime);
}
std::int32_t CalcCrystalOnSkipSpecialtyHand(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::SpecialtyMakerHandCoolTime);
}
std::int32_t CalcCrystalOnSkipFactoryProduct(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::FactoryProductionTime);
}
std::int32_t CalcCrystalOnSkipFarmProduct(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::FarmProductionTime);
}
std::int32_t CalcCrystalOnSkipLivestockProduct(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::LivestockProductionTime);
}
std::int32_t CalcCrystalOnSkipTreeProduct(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::TreeProductionTime);
}
std::int32_t CalcCrystalOnSkipAdvertPaper(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::AdvertPaperTime);
}
std::int32_t CalcCrystalOnSkipGuildRaceOrder(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::GuildRaceOrderTime);
}
std::int32_t CalcCrystalOnSkipArtifactMixer(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::ArtifactMixerTime);
}
std::int32_t CalcCrystalOnSkipLadderGame(engine::DateTime endAt) {
  return CalcCrystalOnSkip(endAt, &TimeCost::LadderGameTime);
}

std::int32_t CalcCrystalOnItemPrice(std::int32_t itemRefID, std::int64_t count) {
  constexpr std::int64_t kMost = std::numeric_limits<std::int32_t>::max();
  auto stuff = Designs().Stuff->Item(itemRefID);
  // A cost of 0 must be ruled out here, before the division below.
  if (itemRefID == 0 || count < 1 || !stuff || stuff->CrystalCost() <= 0) return 0;
  // The division comes first so that the product cannot overflow. At a cost of 3, a count of
  // 715827882 still gets its exact price, and 715827883 gets the largest 32-bit value.
  return static_cast<std::int32_t>(count > kMost / stuff->CrystalCost() ? kMost : count * stuff->CrystalCost());
}

std::int32_t CalcAquariumReward(std::int32_t remainFishReward, engine::DateTime fishRewardStartAt,
                                float fishRewardPerTime, std::int32_t coinLimit) {
  // Only whole minutes earn, and only whole coins are paid. With 10 coins remaining and a rate of
  // 0.5, a time of 7.9 minutes counts as 7, earns 3.5 and gives 13.
  auto minutes = std::trunc((ServerNow() - fishRewardStartAt).TotalMinutes());
  double earned = std::trunc(static_cast<float>(minutes) * fishRewardPerTime);
  // The limit is applied in double, before the cast, because the sum may not fit into 32 bits.
  return static_cast<std::int32_t>(std::min<double>(remainFishReward + earned, coinLimit));
}

engine::DateTime CalcAquariumMaxRewardTime(std::int32_t remainFishReward, engine::DateTime fishRewardStartAt,
                                           float fishRewardPerTime, std::int32_t coinLimit) {
  // An aquarium that earns nothing does not fill up. This also keeps zero out of the division.
  if (fishRewardPerTime <= 0) return engine::DateTime::MaxValue();
  // Rounding up matches the whole minutes in CalcAquariumReward. From 9 coins to 100 at 2 a minute
  // takes 45.5 minutes, hence 46, since after 45 the reward is still 99.
  float minutes = std::ceil(static_cast<float>(coinLimit - remainFishReward) / fishRewardPerTime);
  auto left = (engine::DateTime::MaxValue() - fishRewardStartAt).TotalMinutes();
  // The comparison keeps the sum from passing the largest date.
  return minutes < left ? fishRewardStartAt.AddMinutes(minutes) : engine::DateTime::MaxValue();
}

std::int32_t CalcCurrentLivestockPrice(const Kivra::Blueprint::Livestock& targetRef) {
  auto& data = DataManager::Instance();
  std::int32_t town = data.Town->TownRefID;
  std::shared_ptr<Kivra::Blueprint::Ranch> ranchRef;
  for (const auto& [id, ranch] : data.Ranches) {
    bool isMeant = ranch->TownRefID == town && ranch->RanchRef && ranch->RanchRef->Type() == targetRef.Type();
    // The loop goes on after a match, so the last matching ranch sets the capacity.
    if (isMeant) ranchRef = ranch->RanchRef;
  }
  std::int32_t count = data.GetLivestockCount(targetRef.ID(), town, false);
  // With a capacity of 8, up to 7 animals cost the first price, 8 to 15 the second, and 16 or more
  // the third. Without a matching ranch the first price applies.
  if (count == 0 || !ranchRef || count < ranchRef->MaxLivestockQty()) return targetRef.Price1();
  return count < 2 * ranchRef->MaxLivestockQty() ? targetRef.Price2() : targetRef.Price3();
}

std::shared_ptr<Kivra::Blueprint::House> GetNextGradeHouse(std::int32_t grade) {
  for (const auto& [id, house] : Designs().House->Records()) {
    if (house->Grade() == grade + 1) return house;
  }
  return nullptr;
}

std::shared_ptr<Kivra::Blueprint::Shop> GetNextGradeShop(Kivra::Blueprint::ShopType type, std::int32_t grade) {
  for (const auto& [id, shop] : Designs().Shop->Records()) {
    // Shops of different types can share a grade, so both have to match.
    if (shop->ShopType() == type && shop->Grade() == grade + 1) return shop;
  }
  return nullptr;
}

}  // namespace DataHelper
