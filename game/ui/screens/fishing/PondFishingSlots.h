#pragma once

#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

class PondFishingPlayerData;

// A row of the contest's ranking: a participant with their three best catches, or a place that is still free.
class PondFishingRankSlot final : public engine::Component {
 public:
  void SetupEmptySlot(int position);
  void SetupSlot(const PondFishingPlayerData& player, int position);
  // Shows a crown for the first three places.
  void SetRank(int position);
  int Rank() const { return rank; }

 private:
  void ShowPart(const char* part, bool isShown) const;
  void ShowPicture(std::int64_t playerID) const;
  void ShowRecord(const PondFishingPlayerData& player) const;

  int rank = 0;
};

// A contest in another town, with a button that leads there.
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
