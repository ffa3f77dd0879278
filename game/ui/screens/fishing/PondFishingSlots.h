#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class PondFishingPlayerData;

// One who takes part in the contest, with the three best catches; or a place that nobody has taken yet.
class PondFishingRankSlot final : public engine::Component {
 public:
  void SetupEmptySlot(int position);
  void SetupSlot(const PondFishingPlayerData& player, int position);
  // The first three have a crown.
  void SetRank(int position);
  int Rank() const { return rank; }

 private:
  void ShowPart(const char* part, bool isShown) const;
  void ShowPicture(std::int64_t playerID) const;
  void ShowRecord(const PondFishingPlayerData& player) const;

  int rank = 0;
};

// Another town's contest, and the way there.
class PondFishingSlot final : public engine::Component {
 public:
  void Setup(std::shared_ptr<Kivra::PondFishingPaperItem> item);
  void OnClickInfo();
  void OnVisit();

  void Start() override;

 private:
  void UpdateVisit() const;

  std::shared_ptr<Kivra::PondFishingPaperItem> pondFishingPaperItem;
};
