#pragma once

#include "game/ui/screens/shared/WorldMarker.h"

// A mark over the order board. Visible if an order can be delivered or a reward waits to be collected.
class BoardOrderTipsWidget final : public TipsMarker {
 public:
  static constexpr std::string_view kID = "BoardOrderTipsWidget";

 private:
  bool IsSeen() const override;
};
