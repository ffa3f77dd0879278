#pragma once

#include "game/data/chat/ChatRing.h"

// New messages wait here while their chat is locked, so that the list does not move while the player reads.
class TempChatData final : public ChatRing {
 public:
  TempChatData() : ChatRing(GameConfig::UI::TownChatMaxCount) {}

  using ChatRing::Add;
};
