#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

// The player's friends.
class FriendListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(FriendList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendPaper>& page);

  // Calculates the points that the player's house gets for friends who are also followers.
  void SetFriendInteriorPoint();
  void AddFriend(const std::shared_ptr<Kivra::FriendPaperItem>& newFriend);
  void RemoveFriend(std::int64_t friendId);
  std::shared_ptr<Kivra::FriendPaperItem> FindFriend(std::int64_t friendId) const {
    return FindInPapers(FriendList, friendId);
  }
  // SetFollower() requests the first page of the followers if it is missing, and otherwise adds new followers to it.
  // SetFriend() requests the first page of the friends at most once.
  void SetFollower();
  void SetFriend();

  bool IsServerSyncing = false;  // a page has been requested
  engine::Stamp ChangedAt;
  FriendPapers FriendList;
  std::int32_t LastPageNo = 0;
  std::int32_t FriendInteriorPoint = 0;
  bool IsReqFriend = false;  // SetFriend() has nothing more to request
};
