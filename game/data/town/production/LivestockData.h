#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// An animal of a ranch. It is first hungry, then fed, and then has a product to gather.
class LivestockData {
 public:
  void Set(std::int16_t animalNo, std::int32_t animalRefID, std::int32_t ranchNo, engine::DateTime produceAt,
           std::int32_t townRefID);
  void SetPos(const Kivra::GrPos& pos);
  // The earliest DateTime means that the animal is hungry.
  void SetProduceAt(engine::DateTime produceAt);
  void SetLuckyPowder(std::int32_t luckyPowder, std::int32_t count);
  void SetPlayUseEffect(bool play) { PlayUseEffect = play; }

  bool IsHungry() const { return ProduceAt == engine::DateTime(); }
  bool HasProduct() const;

  std::int16_t AnimalNo = 0;  // number within its ranch
  std::int32_t RanchNo = 0;
  bool IsOutdoor = false;
  std::shared_ptr<Kivra::Blueprint::Livestock> LivestockRef;
  ::GridPos GridPos;
  engine::DateTime ProduceAt;
  bool JustFed = false, JustGathered = false;  // whether the last change of ProduceAt was feeding or gathering
  std::int32_t LuckyPowder = 0;
  std::int32_t LuckyPowderCount = 0;
  bool PlayUseEffect = false;  // whether to show that stardust has just been used
  std::int32_t TownRefID = 0;
};
