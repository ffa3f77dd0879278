#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

// Other players who have helped the player.
class HelperListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(HelperList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendPaper>& page) {
    StorePaper(HelperList, page);
    IsServerSyncing = false;
  }

  bool IsServerSyncing = false;  // a page has been requested
  engine::Stamp ChangedAt;
  FriendPapers HelperList;
  bool isFirstHelperReq = false;  // the friend screen has requested the list
};
