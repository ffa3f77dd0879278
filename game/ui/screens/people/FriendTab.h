#pragma once

#include "game/data/social/FriendPapers.h"
#include "game/net/requests/Context.h"

#include <cstdint>

namespace engine {
class Stamp;
}

// Describes the list of a tab in FriendWidget: where its pages are stored, and how they are requested. The pages
// contain either players (`papers`) or players who need help (`needers`).
struct FriendTab {
  const char* emptyText = "";
  engine::Stamp* changedAt = nullptr;  // nullptr if the list is kept on this device
  bool* isSyncing = nullptr;
  const FriendPapers* papers = nullptr;
  const FriendNeedHelpPapers* needers = nullptr;
  bool* isFirstAsked = nullptr;  // whether the list was requested already; away from home it is not requested again
  NetworkHelper::Context (*ask)(std::int16_t page) = nullptr;
  std::int32_t* lastPage = nullptr;  // nullptr if there is only one page

  // `tab` is one of the tabs of FriendWidget.
  static FriendTab Of(int tab);
};
