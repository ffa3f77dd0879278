#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

namespace engine {
class Label;
}

// The servers are still counting the player's tokens. It waits a few seconds, and takes the way into the town anew.
class SyncNFTDataMessageWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "SyncNFTDataMessageWidget";

  void Start() override;

  engine::Ref<engine::Label> messageText;
  int countdown = 5;  // seconds

 private:
  engine::Routine CountDown();
};
