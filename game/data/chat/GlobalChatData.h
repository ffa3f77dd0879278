#pragma once

#include "game/data/chat/ChatRing.h"
#include "game/foundation/LockableBase.h"

// The chat of all players in the world. It is locked while the player has scrolled back to older messages: new ones
// then wait in the TempChatData.
class GlobalChatData final : public ChatRing, public LockableBase {
 public:
  GlobalChatData() : ChatRing(GameConfig::UI::GlobalChatMaxCount) {}

  void Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level, ChatType chatType,
           Kivra::ActivityRewardStatus frameStatus, Kivra::ActivityRewardType frameType);
};
