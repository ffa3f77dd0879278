#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "game/data/chat/ChatMessage.h"
#include "game/foundation/containers/ConsoleBuffer.h"

#include <cstdint>
#include <memory>
#include <string>

namespace GameConfig::UI {
// Number of messages that are kept.
inline constexpr int GlobalChatMaxCount = 130;
inline constexpr int TownChatMaxCount = 100;
}  // namespace GameConfig::UI

// The latest messages of a chat. Index 0 is the newest one.
class ChatRing {
 public:
  void Clear();

  ConsoleBuffer<std::shared_ptr<ChatMessage>> Buffer;
  engine::ReactiveValue<engine::DateTime> UpdatedAt;

 protected:
  explicit ChatRing(int maxCount) : Buffer(maxCount) {}
  // Adds a message that shows when it was sent.
  void Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level, ChatType chatType,
           engine::DateTime sentAt, Kivra::ActivityRewardStatus frameStatus, Kivra::ActivityRewardType frameType);
  // Adds a message, and sets UpdatedAt to `sentAt` unless it is later already.
  void AddSentAt(ChatMessage message, engine::DateTime sentAt);
};
