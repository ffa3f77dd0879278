/*
 * Copies what the servers report about friends, followers, helpers and blocked players into the
 * shared DataManager. Most list pages go through one helper, which ignores a missing page and
 * otherwise touches the list's ChangedAt. A page of friends also carries its values over to the
 * stored profiles and to the visited town, and a new profile carries its values back to the friend
 * list. A new follower can change what the player may do in the shown town and can bring up a
 * notice. No job here yields, so each one finishes in a single step.
 */
#include "game/jobs/SocialJobs.h"

#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/social/CarePetNeederListData.h"
#include "game/data/social/FollowerListData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/HelpHandNeederListData.h"
#include "game/data/social/HelpSupplyNeederListData.h"
#include "game/data/social/HelperListData.h"
#include "game/data/social/SocialData.h"
#include "game/data/social/VisitListData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/floating/FloatingNotices.h"
#include "game/world/workshops/SpecialtyMakerManager.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/Friend.h"

#include <algorithm>

static DataManager& Data() { return DataManager::Instance(); }

// The player's own town, the town NpcTownID and a town without resident data are left out. Outside
// the player's own town, Data().Town must already be set, since its ID is read without a check.
engine::Routine Jobs::AddVisitData() {
  if (Data().IsInMyTown() || Data().Town->ID == GameConfig::Contents::NpcTownID || !Data().Resident) co_return;
  auto owner = std::make_shared<Kivra::FriendPaperItem>();
  owner->SetAvatarId(Data().Resident->ID);
  // The level is narrowed to 16 bits here, so it arrives unchanged only up to 32767.
  owner->SetLevelPoint(static_cast<std::int16_t>(Data().Resident->Level));
  owner->SetNickname(Data().Resident->Nickname);
  Data().Visit->AddItemData(owner);
}

// ---- Pages of lists

template <class List, class Paper>
static void Keep(const std::shared_ptr<List>& list, const std::shared_ptr<Paper>& paper) {
  // A missing page leaves ChangedAt alone too, so it does not look like an update.
  if (!paper) return;
  list->AddPaper(paper);
  list->ChangedAt.Touch();
}

// Updates the stored profiles of the friends on this page of the list.
static void RefreshSocialInfos(const Kivra::FriendPaper& paper) {
  for (auto& item : paper.ItemList()) {
    // A friend without a stored profile is skipped. ApplyAvatarSocialInfo() is what stores one.
    auto known = GetOrNull(Data().SocialInfos, item->AvatarId());
    if (!known || !known->AvatarInfo) continue;
    known->AvatarInfo->SetRelation(item->Relation());
    known->AvatarInfo->SetNickname(item->Nickname());
    known->AvatarInfo->SetLevelPoint(item->LevelPoint());
  }
}

// Updates whether the owner of the town that the player visits is a friend.
static void RefreshTownRelation() {
  if (!Data().Town || !Data().Resident || Data().IsInMyTown()) return;
  auto& relation = Data().Town->AvatarRelation;
  auto owner = Data().Friend->FindFriend(Data().Resident->ID);  // searches all pages of the list
  // The relation is a set of bits. Only Friend is cleared here, so an owner who was Friend and
  // Follower but is no longer in the friend list remains a Follower.
  int withoutFriend = static_cast<int>(relation.Value()) & ~static_cast<int>(Kivra::AvatarRelation::Friend);
  auto now = owner ? owner->Relation() : Kivra::AvatarRelation(withoutFriend);
  // HudNews::View is set only if the relation really differs, so further pages of the list with
  // the same result cause no news.
  if (relation.Value() == now) return;
  relation = now;
  HudNews::View = true;
}

// The page has to be added before RefreshTownRelation(), which looks for the town's owner in the
// stored list. ChangedAt is touched last, when the list, the profiles and the town agree.
engine::Routine Jobs::ApplyFriendList(std::shared_ptr<Kivra::FriendPaper> friendPaper) {
  if (!friendPaper) co_return;
  Data().Friend->AddPaper(friendPaper);
  RefreshSocialInfos(*friendPaper);
  RefreshTownRelation();
  Data().Friend->ChangedAt.Touch();
}

engine::Routine Jobs::ApplyFollowerList(std::shared_ptr<Kivra::FriendPaper> followerPaper) {
  Keep(Data().Follower, followerPaper);
  co_return;
}

engine::Routine Jobs::ApplyHelperList(std::shared_ptr<Kivra::FriendPaper> helperPaper) {
  Keep(Data().Helper, helperPaper);
  co_return;
}

engine::Routine Jobs::ApplySupplyHelpNeederList(std::shared_ptr<Kivra::FriendNeedHelpPaper> helpNeederPaper) {
  Keep(Data().HelpSupplyNeeder, helpNeederPaper);
  co_return;
}

engine::Routine Jobs::ApplyHandHelpNeederList(std::shared_ptr<Kivra::FriendNeedHelpPaper> helpNeederPaper) {
  Keep(Data().HelpHandNeeder, helpNeederPaper);
  co_return;
}

engine::Routine Jobs::ApplyCareHelpNeeder(std::shared_ptr<Kivra::FriendNeedHelpPaper> careNeederPaper) {
  Keep(Data().CarePetNeeder, careNeederPaper);
  co_return;
}

engine::Routine Jobs::ApplyFBFriendList(std::shared_ptr<Kivra::FriendPaper> fbFriendPaper) {
  Keep(Data().FacebookFriend, fbFriendPaper);
  co_return;
}

engine::Routine Jobs::ApplyFBFriendChanges(Changes<Kivra::FriendChangeBase> friendChanges) {
  for (const auto& change : friendChanges) {
    // Only additions that bring an item have an effect. Other kinds of change are passed over.
    const auto& add = change->FriendChangeAdd();
    if (add && add->NewFriendPaperItem()) Data().FacebookFriend->AddFriend(add->NewFriendPaperItem());
  }
  co_return;
}

// If the new follower owns the town that the player visits, the player may now help and play there.
static void BecomeFriendOfTown(std::int64_t ownerID) {
  if (!Data().Town || !Data().Resident || Data().Resident->ID != ownerID) return;
  auto& relation = Data().Town->AvatarRelation;
  // The Follower bit is added to the others, so an owner who is already a Friend stays one.
  relation =
      Kivra::AvatarRelation(static_cast<int>(relation.Value()) | static_cast<int>(Kivra::AvatarRelation::Follower));
  SpecialtyMakerManager::Instance().ChangeCtrlState();
  HudNews::View = true;
}

// The follower goes into the list in any case. The notice is left out in any state but Normal and
// while an earlier notice is active, so of several followers in one batch some may be listed
// without a notice.
static void WelcomeFollower(const std::shared_ptr<Kivra::FriendPaperItem>& follower) {
  Data().Follower->AddTempFollower(follower);
  auto& widgets = WidgetManager::Instance();
  if (UIManager::Instance().GetCurrentState() != UIState::Normal || widgets.IsActive(FloatingFollower::kID)) return;
  if (auto* notice = widgets.Show<FloatingFollower>()) notice->PlayWithMsg(follower->Nickname(), follower->AvatarId());
}

// A friendId of 0 means that no particular player is known. An addition then still goes into the
// friend list but updates no social relation, and a removal changes only the count. New followers
// do not depend on friendId, as their ID comes with the change.
engine::Routine Jobs::ApplyFriendChanges(Changes<Kivra::FriendChangeBase> changes, std::int64_t friendId, std::string) {
  for (const auto& change : changes) {
    if (const auto& add = change->FriendChangeAdd()) {
      Me().GameFriendCount = add->GameFriendCount();
      const auto& item = add->NewFriendPaperItem();
      if (item) Data().Friend->AddFriend(item);
      if (item && friendId != 0) Data().UpdateSocialRelation(friendId, true, 0, 0, item->Relation());
    } else if (const auto& remove = change->FriendChangeRemove()) {
      Me().GameFriendCount = remove->GameFriendCount();
      if (friendId == 0) continue;
      Data().Friend->RemoveFriend(friendId);
      Data().UpdateSocialRelation(friendId, false, 0, 0, Kivra::AvatarRelation::None);
    } else if (const auto& follower = change->FriendChangeNewFollower(); follower && follower->FollowerPaperItem()) {
      BecomeFriendOfTown(follower->FollowerPaperItem()->AvatarId());
      WelcomeFollower(follower->FollowerPaperItem());
    }
  }
  Data().Friend->ChangedAt.Touch();
  // The shown town belongs to the friend concerned, so the HUD has to follow the new relation.
  if (Data().Resident && Data().Resident->ID == friendId) HudNews::View = true;
  co_return;
}

engine::Routine Jobs::ApplyBlockAvatarChange(Changes<Kivra::BlockAvatarChangeBase> changes) {
  auto& blocked = Data().BlockedAvatars;
  for (const auto& change : changes) {
    if (const auto& add = change->BlockAvatarChangeAdd()) {
      blocked.push_back(add->AddedBlockAvatarId());
    } else if (const auto& remove = change->BlockAvatarChangeRemove()) {
      // Who is listed twice stays blocked.
      auto found = std::ranges::find(blocked, remove->RemovedBlockAvatarId());
      // erase() must not be given end(), so an ID that is not in the list is ignored.
      if (found != blocked.end()) blocked.erase(found);
    }
  }
  co_return;
}

// Replaces any older profile as a whole, so nothing of the old one is left over. If the player is
// a friend, the entry in the friend list gets the same relation, level and name, so that both
// places agree.
engine::Routine Jobs::ApplyAvatarSocialInfo(std::int64_t avatarId, std::shared_ptr<Kivra::AvatarPreview> preview) {
  if (!preview) co_return;
  // info points to the object that has just been stored, so the assignments below fill in the
  // stored profile.
  auto info = Data().SocialInfos[avatarId] = std::make_shared<SocialData>();
  info->AvatarId = avatarId;
  info->AvatarInfo = preview;
  info->CacheExpireAt = SocialData::NextExpiry();
  info->associationId = preview->AssociationId();
  info->associationName = preview->AssociationName();
  info->associationIcon = preview->SignIcon();
  info->associationSign = preview->Sign();
  if (auto item = Data().Friend->FindFriend(avatarId)) {
    item->SetRelation(preview->Relation());
    item->SetLevelPoint(preview->LevelPoint());
    item->SetNickname(preview->Nickname());
  }
  Data().SocialInfosChangedAt.Touch();
}
