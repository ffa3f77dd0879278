#pragma once

#include "engine/reactive/Stamp.h"
#include "game/data/social/FriendPapers.h"

// The player's friends.
class FriendListData {
 public:
  bool IsCacheExpired(std::int32_t pageNo) const { return IsPaperExpired(FriendList, pageNo); }
  void AddPaper(const std::shared_ptr<Kivra::FriendPaper>& page);

  // Friends who are followers as well make the player's house worth more.
  void SetFriendInteriorPoint();
  void AddFriend(const std::shared_ptr<Kivra::FriendPaperItem>& newFriend);
  void RemoveFriend(std::int64_t friendId);
  std::shared_ptr<Kivra::FriendPaperItem> FindFriend(std::int64_t friendId) const {
    return FindInPapers(FriendList, friendId);
  }
  // Sees to it that the first pages of followers and of friends are there.
  void SetFollower();
  void SetFriend();

  bool IsServerSyncing = false;  // a page has been asked for
  engine::Stamp ChangedAt;
  FriendPapers FriendList;
  std::int32_t LastPageNo = 0;
  std::int32_t FriendInteriorPoint = 0;
  bool IsReqFriend = false;  // the first page has been asked for
};
