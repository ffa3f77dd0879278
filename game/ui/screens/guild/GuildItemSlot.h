#pragma once

#include "game/ui/screens/guild/GuildSlotBase.h"

// A guild in the search results, with buttons to apply for membership and to withdraw the application.
class GuildItemSlot final : public GuildSlotBase {
 public:
  GuildItemSlot() : GuildSlotBase("Child/name") {}

  void UpdateSlot() override;
  void SetButtonVisHid();
  void OnClickGetItem();
  void OnClickCancelApply();
};
