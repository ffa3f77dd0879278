#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

namespace engine {
class Label;
}

// Shown while the servers are still counting the player's tokens. Waits a few seconds and then tries again to enter the
// town.
class SyncNFTDataMessageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "SyncNFTDataMessageWidget";

  void Start() override;

  engine::Ref<engine::Label> messageText;
  int countdown = 5;  // seconds

 private:
  engine::Routine CountDown();
};
