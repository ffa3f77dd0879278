/*
 * Stores messages for the different chats and tracks the time of the latest one. Add() uses
 * `sentAt` both as the time shown and for UpdatedAt.
 */
#include "game/data/chat/ChatRing.h"

#include <algorithm>

void ChatRing::Clear() {
  Buffer.Clear();
  // Without this, the old time would outlast the messages, and an earlier `sentAt` could not
  // replace it.
  UpdatedAt = engine::DateTime::MinValue();
}

void ChatRing::Add(std::int64_t senderID, std::string nickname, std::string message, std::int16_t level,
                   ChatType chatType, engine::DateTime sentAt, Kivra::ActivityRewardStatus frameStatus,
                   Kivra::ActivityRewardType frameType) {
  AddSentAt({.senderID = senderID,
             .nickname = std::move(nickname),
             .level = level,
             .chatType = chatType,
             .chatAddAt = sentAt,
             .message = std::move(message),
             .frameStatus = frameStatus,
             .frameType = frameType},
            sentAt);
}

void ChatRing::AddSentAt(ChatMessage message, engine::DateTime sentAt) {
  Buffer.Add(std::make_shared<ChatMessage>(std::move(message)));
  // Messages may arrive out of order: 10:01 after 10:02 leaves 10:02.
  UpdatedAt = std::max(UpdatedAt.Value(), sentAt);
}
