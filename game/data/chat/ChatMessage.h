#pragma once

#include "engine/platform/time/DateTime.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <string>

// The chat to which a message belongs. GROUP is the town's chat.
enum class ChatType : std::int32_t {
  GLOBAL,
  GROUP,
  MEGAPHONE,
  SPECIALMEGAPHONE,
  Association,
  TOWN_SYSTEM,
  GLOBAL_SYSTEM,
  GUILD_SYSTEM,
  LEMURGAME,
  LADDERGAME
};

// A message in a chat.
class ChatMessage {
 public:
  std::int64_t senderID = 0;
  std::string nickname;
  std::int16_t level = 0;
  ChatType chatType = ChatType::GLOBAL;
  engine::DateTime chatAddAt;
  std::string message;
  std::string translateMsg;
  bool isTranslate = false;  // whether the translation is shown
  std::string translateLocale;
  // These two select the frame around the message.
  Kivra::ActivityRewardStatus frameStatus{};
  Kivra::ActivityRewardType frameType{};
};
