#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

// Who could do with a helping hand.
class HelpHandNeederListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(HelpHandNeederList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendNeedHelpPaper>& page) {
    StorePaper(HelpHandNeederList, page);
    IsServerSyncing = false;
  }

  bool IsServerSyncing = false;  // a page has been asked for
  engine::Stamp ChangedAt;
  FriendNeedHelpPapers HelpHandNeederList;
  bool isFirstHandNeederReq = false;  // the friend screen has asked for the list
};
