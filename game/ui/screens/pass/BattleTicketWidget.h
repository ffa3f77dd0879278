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

// The store's page of the season's pass. The player rises through its levels and claims their prizes; tickets among
// them are good for a lottery, which has a tab of its own.
class BattleTicketWidget final : public engine::Component {
 public:
  enum class Page : std::int32_t { Reward = 0, Lottery = 1 };

  // Draws the tab that CurPage names.
  void OnUpdateView();
  void OnClickRewardTab();
  void OnClickLotteryTab();
  void UpdateRewardPanel(bool isResetPosition);
  void UpdateLotteryPanel();
  // Beside the list: the next level above those in view that has a special prize.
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
  // The level's experience, and what can still be earned today.
  engine::Ref<engine::ProgressBar> ExpBar, ExpBar_Future;
  engine::Ref<engine::SceneObject> ExpBar_Future_Lock, S_RewardTag, BtnGradeUp;
  engine::Ref<UIReuseScrollView> RewardList;
  engine::Ref<UIReuseGrid> RewardGrid;
  engine::Ref<BattleTicketRewardSlot> GradeItem;
  engine::Ref<engine::Grid> ButtonGrid;
  engine::Ref<engine::TextureWidget> battleImg;

 private:
  void ShowTab(bool isLottery);
  // The servers have told something new. The player stays where they are.
  void UpdateShownPanel();
  void ShowProgress();
  void ShowTimes();
  void CountDownSeason();
  static void AskForSeason();

  engine::DateTime countedEnd_;  // of the season whose time is counted down
  engine::Subscription countdown_;
  bool isRewardListDragMoving = false;
  float listStart_ = 0;  // where the list lies before it is scrolled
};
