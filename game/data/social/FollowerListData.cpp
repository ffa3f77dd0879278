/*
 * Stores the pages of followers and keeps new followers in a separate list until a page contains
 * them. Entries are matched by avatar ID, so two objects for the same player count as one.
 */
#include "game/data/social/FollowerListData.h"

#include "schema/wire/Friend.h"

#include <algorithm>

using Item = std::shared_ptr<Kivra::FriendPaperItem>;

static auto Find(const std::vector<Item>& items, std::int64_t avatarId) {
  return std::ranges::find_if(items, [=](const Item& item) { return item->AvatarId() == avatarId; });
}

void FollowerListData::AddPaper(const std::shared_ptr<Kivra::FriendPaper>& page) {
  StorePaper(FollowerList, page);
  // With 7 and 9 waiting, a page that lists 7 leaves only 9. Without this step a follower would
  // stay in both lists.
  std::erase_if(TempFollowerList,
                [&](const Item& item) { return Find(page->ItemList(), item->AvatarId()) != page->ItemList().end(); });
  IsServerSyncing = false;
}

void FollowerListData::AddTempFollower(const Item& item) {
  // Adding a waiting follower again keeps the first entry and ignores the new one.
  if (Find(TempFollowerList, item->AvatarId()) == TempFollowerList.end()) TempFollowerList.push_back(item);
}

void FollowerListData::RemoveTempFollower(const Item& item) {
  auto found = Find(TempFollowerList, item->AvatarId());
  if (found != TempFollowerList.end()) TempFollowerList.erase(found);
}
