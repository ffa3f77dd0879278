#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideV.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

class TWaitPanel;
class UIReuseGrid;

// A player in the list: as a friend, a follower or a visited town's owner, or as somebody who needs help.
struct FriendCellData final : IReuseCellData {
  using Handler = std::function<void(engine::SceneObject*)>;

  explicit FriendCellData(std::shared_ptr<Kivra::FriendPaperItem> item) : FreindData(std::move(item)) {}
  explicit FriendCellData(std::shared_ptr<Kivra::FriendNeedHelpPaperItem> item) : helpData(std::move(item)) {}

  std::int64_t AvatarId() const;
  std::int32_t Level() const;

  std::shared_ptr<Kivra::FriendPaperItem> FreindData;
  std::shared_ptr<Kivra::FriendNeedHelpPaperItem> helpData;
  bool DormantSign = false;  // one of the friends, who may be asleep
  Handler OnClickVisit, OnClickInfo;
};

// Other players, in a row along the lower edge, under a tab for what they have to do with the player. Their towns can
// be visited from here. The lists come page by page, and are good for a while.
class FriendWidget final : public PopupBaseSlideV {
 public:
  static constexpr std::string_view kID = "Friend Widget";
  // The buttons are named by these. There is no 7.
  static constexpr int TabFriend = 0, TabFollower = 1, TabVisit = 2, TabHelper = 3, TabSupplyHelp = 4, TabHandHelp = 5,
                       TabPetCare = 6, TabFacebook = 8;
  static constexpr const char* selectedBG = "BtBgH60Red";
  static constexpr const char* normalBG = "BtBgH60Green";

  static void Open();

  // The first page in place of what is shown, a later one behind it. One that is out of date is asked for.
  void FetchDataToGrids(int pageNumber);
  // The list that is shown has changed. What has come is shown, however old it is.
  void UpdateSyncedData();
  void UpdateNoSyncedData();

  void ChangeTab(engine::SceneObject* button);
  void OnClickVisit(engine::SceneObject* row);
  void OnClickInfo(engine::SceneObject* row);
  void OnDragSlot();
  void OnClickAddFriend();
  void OnClickGradeSelected() { ShowGrade(true); }
  void OnClickSpecialtyGrade(engine::SceneObject* choice);
  void OnClickTooltipEmpty() { ShowGrade(false); }
  void OnClickClose();
  void OnNavigateBack();

  void Start() override;
  void OnSetupViewTransform() override;
  void OnSetupView() override;
  void OnUpdateView() override { FetchDataToGrids(1); }
  void OnUpdateState() override;
  void OnBeginExpand() override;
  void OnBeginShrink() override;
  void OnEndShrink() override;

  engine::Ref<engine::SceneObject> friendView, facebookView, specialtyGrade;
  engine::Ref<UIReuseGrid> uiGrid;
  int currentTabIndex = 0;
  int currentSpGrade = 0;  // 0 for all of them
  std::int16_t currentPage = 1;
  int currentTownIndex = -1;  // the row of the town that the player is in
  bool IsLeaveTown = false;   // on the way to one of them

 private:
  using Rows = std::vector<std::shared_ptr<FriendCellData>>;

  void FitToScreen() const;
  bool Has(int page) const;
  bool MayAsk() const;
  Rows FindRows() const;
  Rows FindVisited() const;
  void ShowRows(bool fromStart);
  void ShowTabs() const;
  void ShowGrade(bool isChoosing) const;
  void Wait(bool isWaiting);
  void ListenToTab();

  engine::Ref<TWaitPanel> waitPanel_;
  bool isPageLost_ = false;  // the next one did not come, and is asked for when the player pulls at the list again
  engine::SubscriptionSet tab_;
};
