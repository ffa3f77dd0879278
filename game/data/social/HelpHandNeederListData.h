#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

// Other players who need help with their work.
class HelpHandNeederListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(HelpHandNeederList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendNeedHelpPaper>& page) {
    StorePaper(HelpHandNeederList, page);
    IsServerSyncing = false;
  }

  bool IsServerSyncing = false;  // a page has been requested
  engine::Stamp ChangedAt;
  FriendNeedHelpPapers HelpHandNeederList;
  bool isFirstHandNeederReq = false;  // the friend screen has requested the list
};
