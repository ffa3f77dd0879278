#pragma once

#include "game/ui/screens/guild/GuildSlotBase.h"

// One that takes the player's application, or gives it back.
class GuildItemSlot final : public GuildSlotBase {
 public:
  GuildItemSlot() : GuildSlotBase("Child/name") {}

  void UpdateSlot() override;
  void SetButtonVisHid();
  void OnClickGetItem();
  void OnClickCancelApply();
};
