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
  auto& friends = *data.Friend;
  auto& followers = *data.Follower;
  auto& helpers = *data.Helper;
  auto& supplies = *data.HelpSupplyNeeder;
  auto& hands = *data.HelpHandNeeder;
  auto& pets = *data.CarePetNeeder;
  auto& facebook = *data.FacebookFriend;
  switch (tab) {
    case FriendWidget::TabFriend:
      return {"FriendView_Empty", &friends.ChangedAt,         &friends.IsServerSyncing,
              &friends.FriendList, nullptr, nullptr, NetworkHelper::SendFriendList};
    case FriendWidget::TabFollower:
      return {"FriendView_Empty1",     &followers.ChangedAt, &followers.IsServerSyncing,
              &followers.FollowerList, nullptr,              nullptr,
              NetworkHelper::SendFriendFollowerList, &followers.LastPageNo};
    case FriendWidget::TabHelper:
      return {"FriendView_Empty2", &helpers.ChangedAt, &helpers.IsServerSyncing,
              &helpers.HelperList, nullptr,            &helpers.isFirstHelperReq,
              NetworkHelper::SendFriendHelperList};
    case FriendWidget::TabSupplyHelp:
      return {"FriendView_Empty3",
              &supplies.ChangedAt,
              &supplies.IsServerSyncing,
              nullptr,
              &supplies.HelpSupplyNeederList,
              &supplies.isFirstSupplyNeederReq,
              NetworkHelper::SendFriendSupplyHelpNeederPaper};
    case FriendWidget::TabHandHelp:
      return {"FriendView_Empty3",
              &hands.ChangedAt,
              &hands.IsServerSyncing,
              nullptr,
              &hands.HelpHandNeederList,
              &hands.isFirstHandNeederReq,
              NetworkHelper::SendFriendHandHelpNeederPaper};
    case FriendWidget::TabPetCare:
      return {"FriendView_Empty3",     &pets.ChangedAt,          &pets.IsServerSyncing,
              nullptr,                 &pets.CarePetNeederList, &pets.isFirstCarePetNeederReq,
              NetworkHelper::SendFriendCareHelpNeederPaper};
    case FriendWidget::TabFacebook:
      return {"",      &facebook.ChangedAt, &facebook.IsServerSyncing, &facebook.FriendList,
              nullptr, nullptr,             nullptr,                   &facebook.LastPageNo};
    default:
      return {"FriendView_Empty4"};
  }
}
