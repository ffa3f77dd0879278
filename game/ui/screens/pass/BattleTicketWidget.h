#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

#include <cstdint>

// The store's page of the season's pass. (The beginning of it.)
class BattleTicketWidget final : public engine::Component {
 public:
  enum class Page : std::int32_t { Reward = 0, Lottery = 1 };

  // Draws the tab that CurPage names.
  void OnUpdateView() { engine::Pending("BattleTicketWidget.OnUpdateView"); }

  Page CurPage = Page::Reward;
};
