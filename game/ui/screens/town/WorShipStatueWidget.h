#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// Where the player worships at a statue. (The beginning of it.)
class WorShipStatueWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "WorShipStatue Widget";

  void RefreshView() { engine::Pending("WorShipStatueWidget.RefreshView"); }
  void OnClickClose() { engine::Pending("WorShipStatueWidget.OnClickClose"); }
};
