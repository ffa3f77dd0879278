#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

// The talk with one other player, and how it comes about. The servers know how it stands; here lies what the screens
// show of it, and they listen to the stamp.
class PrivateTalk {
 public:
  using Line = std::shared_ptr<Kivra::OneToOneChatMessage>;

  // Somebody asks the player.
  struct Proposal {
    std::int64_t ProposerId = 0;
    std::string Nickname;
    engine::DateTime ExpireAt;
  };
  // The player has asked somebody, who has until then to answer, or wants to be left alone.
  struct Wish {
    bool IsBlocked = false;
    engine::DateTime ExpireAt;
  };

  static PrivateTalk& Instance();

  // Each talk begins without a line.
  void Begin(std::int64_t partnerID = 0);
  // What comes when there is no talk is lost.
  void Add(Line line);
  void End();

  Proposal Asked;
  Wish Asking;
  std::int64_t PartnerID = 0;  // only who was asked knows it
  std::vector<Line> Lines;
  bool IsOver = true;
  engine::Stamp ChangedAt;
};
