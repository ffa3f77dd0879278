#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

// Who waits for goods.
class HelpSupplyNeederListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(HelpSupplyNeederList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendNeedHelpPaper>& page) {
    StorePaper(HelpSupplyNeederList, page);
    IsServerSyncing = false;
  }

  bool IsServerSyncing = false;  // a page has been asked for
  engine::Stamp ChangedAt;
  FriendNeedHelpPapers HelpSupplyNeederList;
  bool isFirstSupplyNeederReq = false;  // the friend screen has asked for the list
};
