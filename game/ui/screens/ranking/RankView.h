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

// Shows the ranking of a delivery contest.
namespace IndividualRankingMatch {

struct IndividualRankingRankSlotData final : IReuseCellData {
  std::shared_ptr<Kivra::IndividualRankingRank> IndividualRankingRank;
  bool IsCurrent = false;  // whether this is the player's own place
};

// A row of the ranking: a place, and the name and points of the player who has it.
class IndividualRankingRankSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void Show(const Kivra::IndividualRankingRank& rank, bool isHighlighted) const;

  engine::Ref<engine::SceneObject> selfFrameObject;
  engine::Ref<engine::TextureWidget> rankIcon;  // a crown for the first three
  engine::Ref<engine::Label> rankLabel, userNameLabel, pointLabel;
};

// Shows the player's own row at the upper or lower edge while the list is scrolled past it.
class MyRankView final : public engine::Component {
 public:
  void SetMyRankingPosY(float y) { myRankPosY = y; }
  void UpdateMyRankingPosition(const UIReuseGrid& list, float panelHeight, bool haveRank);

  engine::Ref<engine::SceneObject> row;
  int myRankTopY = 85, myRankBottomY = -253;  // y of the row at the upper and the lower edge

 private:
  float myRankPosY = 0;  // y of the row in the list, counted from the list's start
};

// Lists the places in a delivery contest. The player can choose an earlier contest.
class RankView final : public engine::Component {
 public:
  using Ranks = std::vector<std::shared_ptr<Kivra::IndividualRankingRank>>;

  void UpdateContents(const Ranks& ranks, std::int64_t ownAvatarId);
  // `text` tells how recent the ranking is. If it is empty, its label is hidden.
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
