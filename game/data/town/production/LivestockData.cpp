/*
 * Holds one animal's state, which is derived from ProduceAt and the server time instead of being
 * stored.
 */
#include "game/data/town/production/LivestockData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Livestock.h"

void LivestockData::Set(std::int16_t animalNo, std::int32_t animalRefID, std::int32_t ranchNo,
                        engine::DateTime produceAt, std::int32_t townRefID) {
  AnimalNo = animalNo;
  LivestockRef = Designs().Livestock->Item(animalRefID);
  RanchNo = ranchNo;
  ProduceAt = produceAt;
  TownRefID = townRefID;
  IsOutdoor = true;
}

void LivestockData::SetPos(const Kivra::GrPos& pos) { GridPos = ToGridPos(pos); }

void LivestockData::SetProduceAt(engine::DateTime produceAt) {
  bool willBeHungry = produceAt == engine::DateTime();
  // Both flags compare the old ProduceAt with the new one, so they must be computed before it is
  // overwritten. Replacing a time that is still in the future sets neither.
  JustFed = IsHungry() && !willBeHungry;
  JustGathered = HasProduct() && willBeHungry;
  ProduceAt = produceAt;
}

void LivestockData::SetLuckyPowder(std::int32_t luckyPowder, std::int32_t count) {
  LuckyPowder = luckyPowder;
  LuckyPowderCount = count;
}

// A hungry animal has the earliest DateTime, which would otherwise count as long past.
bool LivestockData::HasProduct() const { return !IsHungry() && ProduceAt < ServerNow(); }
