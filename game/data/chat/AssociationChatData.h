#pragma once

#include "game/data/LockableBase.h"
#include "game/data/chat/ChatRing.h"

// The chat of the player's guild. It is locked while the player has scrolled back.
class AssociationChatData final : public ChatRing, public LockableBase {
 public:
  AssociationChatData() : ChatRing(TownChatMaxCount) {}

  void Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level, ChatType chatType,
           engine::DateTime sentAt, Kivra::ActivityRewardStatus frameStatus, Kivra::ActivityRewardType frameType);
};
