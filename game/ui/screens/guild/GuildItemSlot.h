#pragma once

#include "game/ui/screens/guild/GuildSlotBase.h"

// One that takes the player's application, or gives it back.
class GuildItemSlot final : public GuildSlotBase {
 public:
  GuildItemSlot() : GuildSlotBase("Child/name") {}

  void UpdateSlot() override;
  void SetButtonVisHid();
  void OnClickGetItem() { Apply(true); }
  void OnClickCancelApply() { Apply(false); }

 private:
  // The buttons change at once, and back again when the guild has not heard of it.
  void Apply(bool applies);
};
