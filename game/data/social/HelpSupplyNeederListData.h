#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

// Other players who need goods.
class HelpSupplyNeederListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(HelpSupplyNeederList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendNeedHelpPaper>& page) {
    StorePaper(HelpSupplyNeederList, page);
    IsServerSyncing = false;
  }

  bool IsServerSyncing = false;  // a page has been requested
  engine::Stamp ChangedAt;
  FriendNeedHelpPapers HelpSupplyNeederList;
  bool isFirstSupplyNeederReq = false;  // the friend screen has requested the list
};
