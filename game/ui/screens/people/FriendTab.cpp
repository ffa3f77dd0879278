/*
 * Turns the number of a tab into a record of pointers to the stored list and its state, plus the
 * function that requests a page. FriendWidget builds the record anew wherever it needs one, so it
 * fits the tab that is current at that moment. The members point into the stores of DataManager,
 * so a write through `isFirstAsked` changes the stored flag itself. A member that a case leaves
 * out keeps its default, and FriendWidget takes a null pointer as "this tab has no such thing".
 */
#include "game/ui/screens/people/FriendTab.h"

#include "game/data/DataManager.h"
#include "game/data/social/CarePetNeederListData.h"
#include "game/data/social/FollowerListData.h"
#include "game/data/social/FriendListData.h"
#include "game/data/social/HelpHandNeederListData.h"
#include "game/data/social/HelpSupplyNeederListData.h"
#include "game/data/social/HelperListData.h"
#include "game/net/requests/FriendRequests.h"
#include "game/ui/screens/people/FriendWidget.h"

FriendTab FriendTab::Of(int tab) {
  const DataManager& data = DataManager::Instance();
  // The stores are dereferenced before the tab is looked at, so all of them must exist, even for a
  // tab that uses none.
  auto& friends = *data.Friend;
  auto& followers = *data.Follower;
  auto& helpers = *data.Helper;
  auto& supplies = *data.HelpSupplyNeeder;
  auto& hands = *data.HelpHandNeeder;
  auto& pets = *data.CarePetNeeder;
  auto& facebook = *data.FacebookFriend;
  switch (tab) {
    case FriendWidget::TabFriend:
      return {.emptyText = "FriendView_Empty",
              .changedAt = &friends.ChangedAt,
              .isSyncing = &friends.IsServerSyncing,
              .papers = &friends.FriendList,
              .ask = NetworkHelper::SendFriendList};
    // With `lastPage` set, OnDragSlot() can load further pages. Without `isFirstAsked`, MayAsk()
    // also allows requests away from home.
    case FriendWidget::TabFollower:
      return {.emptyText = "FriendView_Empty1",
              .changedAt = &followers.ChangedAt,
              .isSyncing = &followers.IsServerSyncing,
              .papers = &followers.FollowerList,
              .ask = NetworkHelper::SendFriendFollowerList,
              .lastPage = &followers.LastPageNo};
    case FriendWidget::TabHelper:
      return {.emptyText = "FriendView_Empty2",
              .changedAt = &helpers.ChangedAt,
              .isSyncing = &helpers.IsServerSyncing,
              .papers = &helpers.HelperList,
              .isFirstAsked = &helpers.isFirstHelperReq,
              .ask = NetworkHelper::SendFriendHelperList};
    case FriendWidget::TabSupplyHelp:
      return {.emptyText = "FriendView_Empty3",
              .changedAt = &supplies.ChangedAt,
              .isSyncing = &supplies.IsServerSyncing,
              .needers = &supplies.HelpSupplyNeederList,
              .isFirstAsked = &supplies.isFirstSupplyNeederReq,
              .ask = NetworkHelper::SendFriendSupplyHelpNeederPaper};
    case FriendWidget::TabHandHelp:
      return {.emptyText = "FriendView_Empty3",
              .changedAt = &hands.ChangedAt,
              .isSyncing = &hands.IsServerSyncing,
              .needers = &hands.HelpHandNeederList,
              .isFirstAsked = &hands.isFirstHandNeederReq,
              .ask = NetworkHelper::SendFriendHandHelpNeederPaper};
    case FriendWidget::TabPetCare:
      return {.emptyText = "FriendView_Empty3",
              .changedAt = &pets.ChangedAt,
              .isSyncing = &pets.IsServerSyncing,
              .needers = &pets.CarePetNeederList,
              .isFirstAsked = &pets.isFirstCarePetNeederReq,
              .ask = NetworkHelper::SendFriendCareHelpNeederPaper};
    // Without `ask` this tab sends no requests from FetchDataToGrids(). It has no text for an
    // empty list, because ShowRows() hides the notice here.
    case FriendWidget::TabFacebook:
      return {.changedAt = &facebook.ChangedAt,
              .isSyncing = &facebook.IsServerSyncing,
              .papers = &facebook.FriendList,
              .lastPage = &facebook.LastPageNo};
    // TabVisit ends here. It has nothing to follow or request, and FindRows() takes its rows from
    // the visits instead.
    default:
      return {.emptyText = "FriendView_Empty4"};
  }
}
