#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "game/console/ConsoleBuffer.h"
#include "game/data/chat/ChatMessage.h"

#include <cstdint>
#include <memory>
#include <string>

// The newest lines of a chat; 0 is the last one.
class ChatRing {
 public:
  static constexpr int GlobalChatMaxCount = 130;
  static constexpr int TownChatMaxCount = 100;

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
