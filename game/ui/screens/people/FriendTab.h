#pragma once

#include "game/data/social/FriendPapers.h"
#include "game/net/requests/Context.h"

#include <cstdint>

namespace engine {
class Stamp;
}

// A list of players that comes from the servers in pages, whichever of them it is. It holds either players or those who
// need help.
struct FriendTab {
  const char* emptyText = "";
  engine::Stamp* changedAt = nullptr;  // nothing for a list that this device keeps
  bool* isSyncing = nullptr;
  const FriendPapers* papers = nullptr;
  const FriendNeedHelpPapers* needers = nullptr;
  bool* isFirstAsked = nullptr;  // away from home, such a list is asked for once
  NetworkHelper::Context (*ask)(std::int16_t page) = nullptr;
  std::int32_t* lastPage = nullptr;  // when there can be more than one

  // By the numbers of FriendWidget.
  static FriendTab Of(int tab);
};
