#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/LockableBase.h"
#include "game/foundation/grid/GridPos.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <functional>
#include <memory>
#include <vector>

class LivestockData;

// Which step of a ranch's construction is shown. COMPLETEAUTO: the construction time is over. COMPLETECLICKED: the
// player has tapped the finished ranch. COMPLETENOW: the player has paid to finish it at once.
enum class RanchBuildState { NONE, FIRSTPLACE, CONSTRUCTSTART, COMPLETEAUTO, COMPLETECLICKED, COMPLETENOW };

// A ranch of the town. It stores only the numbers of its animals; their data is in the DataManager.
class RanchData final : public LockableBase {
 public:
  void Set(std::int64_t ranchID, std::int32_t ranchRefID, std::int32_t townRefID);
  void SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction);
  void SetState(Kivra::RanchState state, engine::DateTime buildAt);
  void SetTownRefID(std::int32_t townRefID) { TownRefID = townRefID; }
  void SetElement(std::int32_t element) { Element = element; }

  // IsWaitForBuild() is true during the construction, IsWaitForBuildComplete() after it until the player completes the
  // ranch.
  bool IsWaitForBuild() const;
  bool IsWaitForBuildComplete() const;

  bool IsFull() const;
  void AddLivestock(std::int16_t animalNo) { Livestocks.push_back(animalNo); }
  void RemoveLivestock(std::int16_t animalNo);
  bool HasLivestock(std::int16_t animalNo) const;
  std::vector<std::shared_ptr<LivestockData>> FindLivestocks(
      const std::function<bool(const LivestockData&)>& condition) const;
  std::shared_ptr<LivestockData> FindLivestock(const std::function<bool(const LivestockData&)>& condition) const;
  std::int32_t CalcHungryLivestockCount() const;
  std::int32_t CalcLivestockCountHasProduct() const;
  // Return the numbers of the goods that the animals of this ranch produce and eat, 0 if unknown.
  std::int32_t GetProduct() const;
  std::int32_t GetFeed() const;

  std::int64_t RanchID = 0;
  std::shared_ptr<Kivra::Blueprint::Ranch> RanchRef;
  std::int32_t TownRefID = 0;
  ::GridPos GridPos;
  Kivra::Blueprint::Direction Direction{};
  engine::DateTime BuildAt;
  Kivra::RanchState RanchState{};
  RanchBuildState BuildState = RanchBuildState::NONE;
  std::vector<std::int16_t> Livestocks;
  std::int32_t Element = 0;
};
