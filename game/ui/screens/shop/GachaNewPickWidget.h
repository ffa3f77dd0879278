/*
 * Carries a card number, a count, contents and a list of MyGacha in public fields; a forward
 * declaration suffices, since shared_ptr accepts an incomplete type.
 */
#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/WidgetBaseEx.h"

#include <cstdint>
#include <memory>
#include <vector>

class MyGacha;

// What a draw has brought. (The beginning of it.)
class GachaNewPickWidget final : public WidgetBaseEx {
 public:
  static constexpr std::string_view kID = "Gacha/GachaNewPickWidget";

  void UpdateView() { engine::Pending("GachaNewPickWidget.UpdateView"); }

  std::int32_t cardID = 0, count = 0;
  std::vector<std::int32_t> contents;
  std::vector<std::shared_ptr<MyGacha>> adGachaList;
};
