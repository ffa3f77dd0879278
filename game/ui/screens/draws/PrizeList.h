#pragma once

#include "engine/scene/Component.h"
#include "game/ui/screens/draws/AwardSlot.h"

#include <cstdint>

class PrizeDetails;
class UIReuseGrid;

// What can be drawn from a card bag, how likely that is, and more about the prize that is chosen. It stands on a
// UI/DrawParts/PrizeList.
class PrizeList final : public engine::Component, public IAwardPreviewer {
 public:
  void Show(std::int32_t cardID);

  float GetDivisionPercent() const override { return _divisionPercent; }
  void UpdateSelect(AwardSlot& slot) override;

  engine::Ref<UIReuseGrid> slotGrid;
  engine::Ref<PrizeDetails> details;
  bool isPerview = false;  // the chosen one tells, too, how it multiplies a stake

 private:
  float _divisionPercent = 10000;
};
