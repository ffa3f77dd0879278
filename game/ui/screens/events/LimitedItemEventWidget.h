#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// Sells a thing of which there are only so many. (The beginning of it.)
class LimitedItemEventWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LimitedItemEvent Widget";

  void SetData(std::int32_t /*eventRef*/) { engine::Pending("LimitedItemEventWidget.SetData"); }
};
