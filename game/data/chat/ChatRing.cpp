#include "game/data/chat/ChatRing.h"

#include <algorithm>

void ChatRing::Clear() {
  Buffer.Clear();
  UpdatedAt = engine::DateTime::MinValue();
}

void ChatRing::AddSentAt(ChatMessage message, engine::DateTime sentAt) {
  Buffer.Add(std::make_shared<ChatMessage>(std::move(message)));
  UpdatedAt = std::max(UpdatedAt.Value(), sentAt);
}
