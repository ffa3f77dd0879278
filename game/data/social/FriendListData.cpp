/*
 * Keeps the pages of the player's friends and derives FriendInteriorPoint from them, with 5 points
 * for each friend who is also a follower. Each change to the list ends in
 * SetFriendInteriorPoint(), which first lets SetFollower() and SetFriend() request what is needed
 * and then compares the two first pages. Requests are answered later, so the points stay 0 until
 * both pages are there and the method runs again.
 */
#include "game/data/social/FriendListData.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/FollowerListData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/FriendRequests.h"
#include "schema/design/Level.h"
#include "schema/wire/Friend.h"

#include <algorithm>

using Item = std::shared_ptr<Kivra::FriendPaperItem>;

static constexpr std::int16_t kFirstPage = 1;
static constexpr std::int32_t kPointsForMutualFriend = 5;

static bool Lists(const std::vector<Item>& items, std::int64_t avatarId) {
  return std::ranges::any_of(items, [&](const Item& item) { return item->AvatarId() == avatarId; });
}

// Returns the first page, or nullptr if it has not arrived.
static Kivra::FriendPaper* FirstPage(const FriendPapers& papers) {
  auto* page = papers.Find(kFirstPage);
  return page ? page->get() : nullptr;
}

void FriendListData::AddPaper(const std::shared_ptr<Kivra::FriendPaper>& page) {
  StorePaper(FriendList, page);
  // Has to be cleared before the points are counted, because SetFriend() sends no request while
  // the flag of data.Friend is set.
  IsServerSyncing = false;
  SetFriendInteriorPoint();
}

void FriendListData::SetFriendInteriorPoint() {
  const auto& data = DataManager::Instance();
  // Reset first, so that each early return below leaves 0 and not an outdated number.
  FriendInteriorPoint = 0;
  int permitLevel = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::TownTrip);
  // Below the permitted level nothing is requested either.
  if (!data.MyAvatar || data.MyAvatar->Level < permitLevel) return;

  SetFollower();
  SetFriend();
  // Read after SetFollower(), which adds the waiting followers to the first page, so that they
  // count too.
  auto* friends = FirstPage(data.Friend->FriendList);
  auto* followers = FirstPage(data.Follower->FollowerList);
  if (!friends || !followers) return;
  auto mutual = std::ranges::count_if(friends->ItemList(),
                                      [&](const Item& item) { return Lists(followers->ItemList(), item->AvatarId()); });
  // Friends 1, 2, 3 and followers 2, 3, 4 have two players in common, which gives 10 points.
  FriendInteriorPoint = kPointsForMutualFriend * static_cast<std::int32_t>(mutual);
}

void FriendListData::AddFriend(const Item& newFriend) {
  // Without a stored page the friend is not added to a list, and only the points are counted
  // again.
  if (!FriendList.empty()) {
    auto& page = *FriendList.begin()->second;
    auto items = page.ItemList();
    if (std::ranges::find(items, newFriend) == items.end()) {
      items.push_back(newFriend);
      page.SetItemList(std::move(items));
    }
  }
  SetFriendInteriorPoint();
}

void FriendListData::RemoveFriend(std::int64_t friendId) {
  Kivra::FriendPaper* listing = nullptr;
  for (const auto& [number, page] : FriendList) {
    if (Lists(page->ItemList(), friendId)) listing = number == 0 ? nullptr : page.get();
  }
  if (listing) {
    auto items = listing->ItemList();
    std::erase_if(items, [&](const Item& item) { return item->AvatarId() == friendId; });
    listing->SetItemList(std::move(items));
  }
  // If the friend was a follower too and both first pages listed them, this takes off 5 points,
  // for example from 15 to 10.
  SetFriendInteriorPoint();
}

void FriendListData::SetFollower() {
  const auto& data = DataManager::Instance();
  auto& follower = *data.Follower;
  auto* page = FirstPage(follower.FollowerList);
  if (!page) {
    if (follower.IsServerSyncing && data.IsInAllianceTown()) return;
    NetworkHelper::SendFriendFollowerList(kFirstPage);
    return;
  }
  auto items = page->ItemList();
  // Compares avatar IDs, so repeated calls add nobody twice: a page with 1 and 2 and waiting
  // followers 2 and 3 give 1, 2, 3 each time. The waiting list itself stays as it is.
  for (const Item& item : follower.TempFollowerList) {
    if (!Lists(items, item->AvatarId())) items.push_back(item);
  }
  page->SetItemList(std::move(items));
}

void FriendListData::SetFriend() {
  if (IsReqFriend) return;
  // AddPaper() leads back here through SetFriendInteriorPoint(). Without this flag, each page that
  // arrives could cause another request, and its answer the next one.
  IsReqFriend = true;
  const auto& data = DataManager::Instance();
  if (!data.Friend->IsServerSyncing && !data.IsInAllianceTown()) NetworkHelper::SendFriendList(kFirstPage);
}
