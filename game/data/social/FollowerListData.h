#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

#include <vector>

// The player's followers.
class FollowerListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(FollowerList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendPaper>& page);

  void AddTempFollower(const std::shared_ptr<Kivra::FriendPaperItem>& item);
  void RemoveTempFollower(const std::shared_ptr<Kivra::FriendPaperItem>& item);
  std::shared_ptr<Kivra::FriendPaperItem> FindFriend(std::int64_t friendId) const {
    return FindInPapers(FollowerList, friendId);
  }

  bool IsServerSyncing = false;  // a page has been requested
  engine::Stamp ChangedAt;
  FriendPapers FollowerList;
  std::vector<std::shared_ptr<Kivra::FriendPaperItem>> TempFollowerList;  // new followers who are not on a page yet
  std::int32_t LastPageNo = 0;
};
