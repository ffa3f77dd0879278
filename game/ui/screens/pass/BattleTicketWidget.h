#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Subscription.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>

namespace engine {
class Grid;
class Label;
class ProgressBar;
class TextureWidget;
}  // namespace engine
class BattleTicketRewardSlot;
class UIReuseGrid;
class UIReuseScrollView;
struct BattleTicketRewardCellData;
struct IReuseCellData;

// The store's page of the season's pass. The player collects the prizes of the levels that they have reached. Some
// prizes are tickets for the lottery on the second tab.
class BattleTicketWidget final : public engine::Component {
 public:
  enum class Page : std::int32_t { Reward = 0, Lottery = 1 };

  // Shows the tab in `CurPage`.
  void OnUpdateView();
  void OnClickRewardTab();
  void OnClickLotteryTab();
  void UpdateRewardPanel(bool isResetPosition);
  void UpdateLotteryPanel();
  // Shows, beside the list, the next level after the visible ones that has a special prize, or else the last level.
  void UpdateNextGradeItem();
  std::shared_ptr<BattleTicketRewardCellData> GetNextGradeCellData(const BattleTicketRewardCellData& last) const;

  void OnClickGradeUp();
  void OnClickOnekeyGet();
  void OnClickOneLottery();
  void OnClickAllLottery();
  void OnClickPool();
  void OnClickClose();

  void Start() override;
  void LateUpdate() override;

  Page CurPage = Page::Reward;

  engine::Ref<engine::SceneObject> RewardTab, LotteryTab, RewardPanel, LotteryPanel;
  engine::Ref<engine::Label> Level, Title, Exp, RewardTime, Time, Count;
  // The experience in the current level, and how far it can still rise today.
  engine::Ref<engine::ProgressBar> ExpBar, ExpBar_Future;
  engine::Ref<engine::SceneObject> ExpBar_Future_Lock, S_RewardTag, BtnGradeUp;
  engine::Ref<UIReuseScrollView> RewardList;
  engine::Ref<UIReuseGrid> RewardGrid;
  engine::Ref<BattleTicketRewardSlot> GradeItem;
  engine::Ref<engine::Grid> ButtonGrid;
  engine::Ref<engine::TextureWidget> battleImg;

 private:
  void ShowTab(bool isLottery);
  // Called when the servers have sent new data. Updates the current tab without scrolling its list.
  void UpdateShownPanel();
  void ShowProgress();
  void ShowTimes();
  void CountDownSeason();
  static void AskForSeason();

  engine::DateTime countedEnd_;  // end of the season that is counted down
  engine::Subscription countdown_;
  bool isRewardListDragMoving = false;
  float listStart_ = 0;  // position of the list before it is scrolled
};
