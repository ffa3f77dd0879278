#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The private chat with one other player, and the proposals that lead to it. The servers control it; this is the state
// that the screens show. They listen to ChangedAt.
class PrivateTalk {
 public:
  using Line = std::shared_ptr<Kivra::OneToOneChatMessage>;

  // Another player asks the player for a chat.
  struct Proposal {
    std::int64_t ProposerId = 0;
    std::string Nickname;
    engine::DateTime ExpireAt;
  };
  // The player has asked another player for a chat. That player can answer until ExpireAt, or has blocked such
  // requests.
  struct Wish {
    bool IsBlocked = false;
    engine::DateTime ExpireAt;
  };

  static PrivateTalk& Instance();

  // Starts a chat without messages.
  void Begin(std::int64_t partnerID = 0);
  // Adds a message. Ignored if no chat is going on.
  void Add(Line line);
  void End();

  Proposal Asked;
  Wish Asking;
  std::int64_t PartnerID = 0;  // 0 if the player proposed the chat
  std::vector<Line> Lines;
  bool IsOver = true;
  engine::Stamp ChangedAt;
};
