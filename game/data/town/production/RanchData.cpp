/*
 * Keeps a ranch's design record, construction state and animal numbers, and answers questions
 * about its animals. The searches turn each number into an animal through the DataManager, using
 * RanchID together with the number, so Set() has to come before them. The counts are built on the
 * same search, while product and feed depend on the type of the design record.
 */
#include "game/data/town/production/RanchData.h"

#include "game/data/DataManager.h"
#include "game/data/town/production/LivestockData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Common.h"
#include "schema/wire/Ranch.h"

#include <algorithm>

void RanchData::Set(std::int64_t ranchID, std::int32_t ranchRefID, std::int32_t townRefID) {
  RanchID = ranchID;
  RanchRef = Designs().Ranch->Item(ranchRefID);
  TownRefID = townRefID;
}

void RanchData::SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  GridPos = ToGridPos(pos);
  Direction = direction;
}

void RanchData::SetState(Kivra::RanchState state, engine::DateTime buildAt) {
  RanchState = state;
  BuildAt = buildAt;
}

bool RanchData::IsWaitForBuild() const {
  // This and IsWaitForBuildComplete() divide the same server state by time. With BuildAt at 12:00,
  // this is true at 11:59 and the other from 12:00 on, without a new state from the servers.
  return RanchState == Kivra::RanchState::WaitForBuild && BuildAt > ServerNow();
}

bool RanchData::IsWaitForBuildComplete() const {
  return RanchState == Kivra::RanchState::WaitForBuild && BuildAt <= ServerNow();
}

// A ranch without a design record counts as full, as its capacity is unknown.
bool RanchData::IsFull() const { return !RanchRef || std::ssize(Livestocks) >= RanchRef->MaxLivestockQty(); }

void RanchData::RemoveLivestock(std::int16_t animalNo) {
  auto animal = std::ranges::find(Livestocks, animalNo);
  // An unknown number changes nothing; of equal numbers, the first is removed.
  if (animal != Livestocks.end()) Livestocks.erase(animal);
}

bool RanchData::HasLivestock(std::int16_t animalNo) const {
  return std::ranges::find(Livestocks, animalNo) != Livestocks.end();
}

std::vector<std::shared_ptr<LivestockData>> RanchData::FindLivestocks(
    const std::function<bool(const LivestockData&)>& condition) const {
  std::vector<std::shared_ptr<LivestockData>> found;
  for (auto animalNo : Livestocks) {
    auto animal = DataManager::Instance().GetLivestock(RanchID, animalNo);
    // Numbers whose data isn't in the DataManager are skipped, so the result can be shorter than
    // Livestocks.
    if (animal && condition(*animal)) found.push_back(animal);
  }
  return found;
}

std::shared_ptr<LivestockData> RanchData::FindLivestock(
    const std::function<bool(const LivestockData&)>& condition) const {
  for (auto animalNo : Livestocks) {
    auto animal = DataManager::Instance().GetLivestock(RanchID, animalNo);
    if (animal && condition(*animal)) return animal;
  }
  return nullptr;
}

std::int32_t RanchData::CalcHungryLivestockCount() const {
  // std::function calls the member function on the animal it is given, so no lambda is needed.
  return static_cast<std::int32_t>(FindLivestocks(&LivestockData::IsHungry).size());
}

std::int32_t RanchData::CalcLivestockCountHasProduct() const {
  return static_cast<std::int32_t>(FindLivestocks(&LivestockData::HasProduct).size());
}

std::int32_t RanchData::GetProduct() const {
  if (!RanchRef) return 0;
  for (const auto& [id, livestock] : Designs().Livestock->Records()) {
    // The first animal of the ranch's type decides. If it has no product, the result is 0 and
    // later records aren't tried.
    if (livestock->Type() == RanchRef->Type()) return livestock->Product() ? livestock->Product()->ItemRef() : 0;
  }
  return 0;
}

std::int32_t RanchData::GetFeed() const {
  using enum Kivra::Blueprint::RanchType;
  constexpr std::pair<Kivra::Blueprint::RanchType, int> kFeeds[] = {{Egg, GameConfig::Contents::ItemRefID_ChickenFeed},
                                                                    {Milk, GameConfig::Contents::ItemRefID_CowFeed},
                                                                    {Pork, GameConfig::Contents::ItemRefID_PigFeed}};
  for (auto [kind, feed] : kFeeds) {
    if (RanchRef && kind == RanchRef->Type()) return feed;
  }
  return 0;
}
