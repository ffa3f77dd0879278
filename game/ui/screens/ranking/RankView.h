#pragma once

#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {
class Label;
class PopupList;
class TextureWidget;
}  // namespace engine
class UIReuseGrid;

// How a round of the match of deliveries stands.
namespace IndividualRankingMatch {

struct IndividualRankingRankSlotData final : IReuseCellData {
  std::shared_ptr<Kivra::IndividualRankingRank> IndividualRankingRank;
  bool IsCurrent = false;  // the player's own
};

// A place, who has it, and with how many points.
class IndividualRankingRankSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void Show(const Kivra::IndividualRankingRank& rank, bool isHighlighted) const;

  engine::Ref<engine::SceneObject> selfFrameObject;
  engine::Ref<engine::TextureWidget> rankIcon;  // a crown for the first three
  engine::Ref<engine::Label> rankLabel, userNameLabel, pointLabel;
};

// The player's own row. It stays at the edge of the list behind which the player has scrolled it.
class MyRankView final : public engine::Component {
 public:
  void SetMyRankingPosY(float y) { myRankPosY = y; }
  void UpdateMyRankingPosition(const UIReuseGrid& list, float panelHeight, bool haveRank);

  engine::Ref<engine::SceneObject> row;
  int myRankTopY = 85, myRankBottomY = -253;  // where it lies then

 private:
  float myRankPosY = 0;  // from the start of the list
};

// All rows of a round, and the choice among the rounds.
class RankView final : public engine::Component {
 public:
  using Ranks = std::vector<std::shared_ptr<Kivra::IndividualRankingRank>>;

  void UpdateContents(const Ranks& ranks, std::int64_t ownAvatarId);
  // Without a text the line is hidden.
  void SetReportText(const std::string& text) const;
  void SetPastDropdown(const std::vector<std::shared_ptr<Kivra::IndividualRanking>>& rounds);

  void Awake() override;
  void Update() override;

  engine::Ref<engine::Label> reportLabel, emptyLabel;
  engine::Ref<engine::SceneObject> rankingPanel, pastObject;
  engine::Ref<UIReuseGrid> slots;
  engine::Ref<MyRankView> myRankView;
  engine::Ref<engine::PopupList> dropdownList;
  std::function<void(int round)> OnPastSelectionChanged;

 private:
  bool haveRank = false;
};

}  // namespace IndividualRankingMatch
