#pragma once

#include "game/ui/screens/shared/WorldMarker.h"

// Floats over the order board: an order can be delivered, or a reward waits.
class BoardOrderTipsWidget final : public TipsMarker {
 public:
  static constexpr std::string_view kID = "BoardOrderTipsWidget";

 private:
  bool IsSeen() const override;
};
