#pragma once

#include "game/data/chat/ChatRing.h"
#include "game/foundation/LockableBase.h"

// The chat of the town that is shown. It is locked while the player has scrolled back to older messages.
class TownChatData final : public ChatRing, public LockableBase {
 public:
  TownChatData() : ChatRing(GameConfig::UI::TownChatMaxCount) {}

  void Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level, ChatType chatType,
           engine::DateTime sentAt, Kivra::ActivityRewardStatus frameStatus, Kivra::ActivityRewardType frameType);
};
