#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

namespace Kivra {
class IndividualRankingBagAck;
}
namespace engine {
class Label;
}
namespace IndividualRankingMatch {
class HeaderView;
class RankView;
class RewardView;
}  // namespace IndividualRankingMatch
namespace land {
class UITabView;
}
class UIReuseGrid;

// The first page about the delivery contest: its time, the player's place and points, and the goods that count.
class SummaryView final : public engine::Component {
 public:
  void UpdateContents(const Kivra::IndividualRanking& match) const;

  engine::Ref<engine::Label> limitValueLabel, rankValueLabel, pointValueLabel;
  engine::Ref<UIReuseGrid> slots;
};

// Fills the pages from the server's answer about the running delivery contest and earlier ones.
class IndividualRankingPresenter final : public engine::Component {
 public:
  // Can be called before the screen is set up, and again while it is shown.
  void SetResponseData(const Kivra::IndividualRankingBagAck& answer);
  land::UITabView* GetUITabView() const { return uiTabView.Get(); }
  IndividualRankingMatch::HeaderView* GetHeaderView() const { return headerView.Get(); }

  void Start() override;

  engine::Ref<IndividualRankingMatch::HeaderView> headerView;
  engine::Ref<land::UITabView> uiTabView;
  engine::Ref<SummaryView> summaryView;
  engine::Ref<IndividualRankingMatch::RewardView> rewardView;
  engine::Ref<IndividualRankingMatch::RankView> rankView;

 private:
  void UpdateViews() const;
  void OnPastSelectionChanged(int round) const;
  void UpdateReportLabel(const Kivra::IndividualRanking& round) const;

  std::shared_ptr<Kivra::IndividualRanking> match_;  // the running contest, or else the last one
  std::vector<std::shared_ptr<Kivra::IndividualRanking>> rounds_;
  bool isStarted_ = false;
};

// Shows the delivery contest: the goods that count, the ranking, and the rewards for its places.
class IndividualRankingMatchWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "IndividualRankingMatch/IndividualRankingMatchWidget";

  static void Open(std::shared_ptr<Kivra::IndividualRankingBagAck> answer);
  void SetResponseData(const std::shared_ptr<Kivra::IndividualRankingBagAck>& answer);
  IndividualRankingPresenter* GetPresenter() const { return presenter.Get(); }
  void OnClickClose() { CloseView(); }

  void Start() override { SetupViewTransform(childTransform.Get()); }

  engine::Ref<engine::SceneObject> childTransform;
  engine::Ref<IndividualRankingPresenter> presenter;
};
