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

// A player in the list. `helpData` is set for a player who needs help, `FreindData` for all others.
struct FriendCellData final : IReuseCellData {
  using Handler = std::function<void(engine::SceneObject*)>;

  explicit FriendCellData(std::shared_ptr<Kivra::FriendPaperItem> item) : FreindData(std::move(item)) {}
  explicit FriendCellData(std::shared_ptr<Kivra::FriendNeedHelpPaperItem> item) : helpData(std::move(item)) {}

  std::int64_t AvatarId() const;
  std::int32_t Level() const;

  std::shared_ptr<Kivra::FriendPaperItem> FreindData;
  std::shared_ptr<Kivra::FriendNeedHelpPaperItem> helpData;
  bool DormantSign = false;  // listed as a friend, who is shown asleep while offline
  Handler OnClickVisit, OnClickInfo;
};

// Lists other players in a row along the lower edge of the screen, with a tab for each relation to the player. The
// player can visit their towns. The lists are requested page by page, and again after a while.
class FriendWidget final : public PopupBaseSlideV {
 public:
  static constexpr std::string_view kID = "Friend Widget";
  // Numbers of the tabs. The buttons have these numbers as names. 7 is not used.
  static constexpr int TabFriend = 0, TabFollower = 1, TabVisit = 2, TabHelper = 3, TabSupplyHelp = 4, TabHandHelp = 5,
                       TabPetCare = 6, TabFacebook = 8;
  static constexpr const char* selectedBG = "BtBgH60Red";
  static constexpr const char* normalBG = "BtBgH60Green";

  static void Open();

  // Shows the list up to this page. Requests the page if it is missing or out of date.
  void FetchDataToGrids(int pageNumber);
  // UpdateSyncedData() is called when the current list has changed. UpdateNoSyncedData() is called when a request has
  // ended without a change, and shows the rows that there are, however old.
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
  int currentSpGrade = 0;  // 0 for all grades
  std::int16_t currentPage = 1;
  int currentTownIndex = -1;  // row of the town that the player is in, or -1
  bool IsLeaveTown = false;   // the player is leaving for another town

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
  bool isPageLost_ = false;  // the next page did not arrive; it is requested again when the player drags the list
  engine::SubscriptionSet tab_;
};
