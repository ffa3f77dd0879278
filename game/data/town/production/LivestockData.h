#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// An animal of a ranch: hungry, then fed, then with something to gather.
class LivestockData {
 public:
  void Set(std::int16_t animalNo, std::int32_t animalRefID, std::int32_t ranchNo, engine::DateTime produceAt,
           std::int32_t townRefID);
  void SetPos(const Kivra::GrPos& pos);
  // The first moment of time: it is hungry.
  void SetProduceAt(engine::DateTime produceAt);
  void SetLuckyPowder(std::int32_t luckyPowder, std::int32_t count);
  void SetPlayUseEffect(bool play) { PlayUseEffect = play; }

  bool IsHungry() const { return ProduceAt == engine::DateTime(); }
  bool HasProduct() const;

  std::int16_t AnimalNo = 0;  // within its ranch
  std::int32_t RanchNo = 0;
  bool IsOutdoor = false;
  std::shared_ptr<Kivra::Blueprint::Livestock> LivestockRef;
  ::GridPos GridPos;
  engine::DateTime ProduceAt;
  bool JustFed = false, JustGathered = false;  // with the last change of ProduceAt
  std::int32_t LuckyPowder = 0;
  std::int32_t LuckyPowderCount = 0;
  bool PlayUseEffect = false;  // powder has just been strewn
  std::int32_t TownRefID = 0;
};
