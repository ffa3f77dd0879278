#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

// Other players whose pets need care.
class CarePetNeederListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(CarePetNeederList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendNeedHelpPaper>& page) {
    StorePaper(CarePetNeederList, page);
    IsServerSyncing = false;
  }

  bool IsServerSyncing = false;  // a page has been requested
  engine::Stamp ChangedAt;
  FriendNeedHelpPapers CarePetNeederList;
  bool isFirstCarePetNeederReq = false;  // the friend screen has requested the list
};
