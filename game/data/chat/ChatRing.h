#pragma once

#include "engine/platform/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "game/data/chat/ChatMessage.h"
#include "game/foundation/ConsoleBuffer.h"

#include <memory>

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
  // A line from some time; the chat was updated then, unless it has been since.
  void AddSentAt(ChatMessage message, engine::DateTime sentAt);
};
