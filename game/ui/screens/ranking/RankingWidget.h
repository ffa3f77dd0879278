#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/net/requests/Guard.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/ranking/board/UIRankingTab.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

class FameHallView;
class FameProgress;
class FarmData;
class RankerView;
class RankingHeader;
class RankingList;
class TWaitPanel;
struct ShownRanking;

// Shows the rankings of fame, visitors, parcels and others. When a ranking's turn ends while it is open, shows the next
// turn and the rewards that the player has won.
class RankingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Ranking Widget";
  using Results = std::vector<std::shared_ptr<Kivra::RankingResultRecord>>;

  // Opens the page. Can be called before the screen is set up.
  void ShowRankingOfType(UIRankingTab tab);
  void SetFameRankingMode() { ShowRankingOfType(UIRankingTab::Fame); }
  // If `value` is 1, closing the rankings opens the screen about the luck of `farm`.
  void SetPanelTypeValue(int value, std::shared_ptr<FarmData> farm);

  UIRankingTab ChoseRankTab() const { return currentTabIndex_; }
  // Shows the wait panel until all returned guards are released.
  NetworkHelper::Guard Wait();
  bool IsWaiting() const;

  void OnClickTab(engine::SceneObject* tab);
  void OnClickLeftBtn();
  void OnClickRightBtn();
  void OnClickTowTap(engine::SceneObject* title);
  void OnClickCategoryTab(engine::SceneObject* category);
  void OnClickReward(engine::SceneObject* button);
  void OnClickFameInfo(engine::SceneObject* button);
  void OnClickAvatarInfo();
  void OnClickClose();
  void OnNavigateBack();

  void Start() override;
  void OnSetupView() override;
  void OnBeginShrink() override;

  engine::Ref<engine::SceneObject> tabs, categoryTabs, TopTabs, leftBtn, rightBtn;
  // `defaultView` has all pages but the hall of fame. `rankingInnerTab` has the buttons for the day's rankings.
  engine::Ref<engine::SceneObject> defaultView, rankingInnerTab, labelEmpty;
  engine::Ref<FameProgress> fameRankingInnerTab;
  engine::Ref<FameHallView> fameHallView;
  engine::Ref<RankingHeader> header;
  engine::Ref<RankingList> rankingList;
  engine::Ref<RankerView> userInfo;
  engine::Ref<TWaitPanel> waitPanel;

 private:
  void ChangeTab(UIRankingTab tab);
  void ActivateTab();
  void MarkTabs() const;
  void ShowTopTabs() const;

  // Shows the ranking of the open page. Requests it if the last answer is out of date, or if `askAnew` is true.
  void ShowRanking(bool askAnew = false);
  void AskForRanking();
  void AskForFame();
  void AskForResults();
  void SetRankingView();
  void SetFameRankingView();
  void UpdateInnerTab() const;
  void ShowBoard(const ShownRanking& ranking);
  void UpdateReaminTime(engine::DateTime turnCloseAt);

  void SetRankingResultRecord(const Results& results);
  void SetRankingResultState(const Kivra::RankingChangeRewardCollectState& change) const;

  UIRankingTab firstTab_ = UIRankingTab::Fame, currentTabIndex_ = UIRankingTab::None;
  Kivra::Blueprint::RankingPeriod rankPeriod_{};
  Kivra::Blueprint::RankingCategory rankCategory_{};
  Results lastRankingResult_;
  engine::SubscriptionSet countdown_;
  int waits_ = 0;
  int panelType_ = 0;
  std::shared_ptr<FarmData> selectFarmData_;
  bool isLeavingTown_ = false;
};
