#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "game/data/chat/ChatMessage.h"
#include "game/foundation/containers/ConsoleBuffer.h"

#include <cstdint>
#include <memory>
#include <string>

namespace GameConfig::UI {
// Lines of chat that are kept.
inline constexpr int GlobalChatMaxCount = 130;
inline constexpr int TownChatMaxCount = 100;
}  // namespace GameConfig::UI

// The newest lines of a chat; 0 is the last one.
class ChatRing {
 public:
  void Clear();

  ConsoleBuffer<std::shared_ptr<ChatMessage>> Buffer;
  engine::ReactiveValue<engine::DateTime> UpdatedAt;

 protected:
  explicit ChatRing(int maxCount) : Buffer(maxCount) {}
  // A line that shows when it was sent.
  void Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level, ChatType chatType,
           engine::DateTime sentAt, Kivra::ActivityRewardStatus frameStatus, Kivra::ActivityRewardType frameType);
  // A line from some time; the chat was updated then, unless it has been since.
  void AddSentAt(ChatMessage message, engine::DateTime sentAt);
};
