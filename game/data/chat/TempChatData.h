#pragma once

#include "game/data/chat/ChatRing.h"

// Lines that wait here while their chat is locked, so that the list does not move under the player's eyes.
class TempChatData final : public ChatRing {
 public:
  TempChatData() : ChatRing(TownChatMaxCount) {}

  void Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level, ChatType chatType,
           engine::DateTime sentAt, Kivra::ActivityRewardStatus frameStatus, Kivra::ActivityRewardType frameType);
};
