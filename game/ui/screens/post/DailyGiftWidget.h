#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

// A gift that a friend has left in the player's town. (The beginning of it.)
class DailyGiftWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Daily Gift Widget";

  void InitFriendGiftView(std::int64_t /*friendGiftNo*/, std::shared_ptr<Kivra::FriendGiftDetail>) {
    engine::Pending("DailyGiftWidget.InitFriendGiftView");
  }
};
