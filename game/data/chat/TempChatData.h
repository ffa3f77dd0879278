#pragma once

#include "game/data/chat/ChatRing.h"

// Lines that wait here while their chat is locked, so that the list does not move under the player's eyes.
class TempChatData final : public ChatRing {
 public:
  TempChatData() : ChatRing(GameConfig::UI::TownChatMaxCount) {}

  using ChatRing::Add;
};
