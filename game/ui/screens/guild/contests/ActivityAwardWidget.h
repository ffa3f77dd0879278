#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <string>
#include <vector>

namespace engine {
class Label;
class TextureWidget;
}  // namespace engine
class UIReuseGrid;

// Lists the rewards of a round in the guilds' contest, place by place.
class ActivityAwardWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Activity/ActivityAwardWidget";

  using Rewards = std::vector<std::shared_ptr<Kivra::ActivityRewardInConf>>;
  static void Open(Rewards rewards, std::string title);

  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<UIReuseGrid> slots;
  engine::Ref<engine::Label> titleLabel;

 private:
  Rewards activityRewardInConfs;
  std::string TitleLabelText;
};

struct RandAwardData {
  TItem item;
  bool chairmanOnly = false;
};

// The rewards for one place in the ranking, or for several places in a row.
struct ActivityAwardSlotData final : IReuseCellData {
  static std::string GetRankString(int rankMin, int rankMax);
  // Returns the rewards in the order in which they are shown. Rewards without a picture are left out.
  static std::vector<RandAwardData> GetRandAwardsData(const Kivra::ActivityRewardInConf& reward);

  int Rank = 0;
  std::string RankString;
  std::vector<RandAwardData> RandAwardDatas;
};

class ActivityAwardSlot final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  engine::Ref<UIReuseGrid> slots;
  engine::Ref<engine::TextureWidget> rankBg;  // a crown for the first three places
  engine::Ref<engine::Label> rankLabel;
};

struct ActivityAwardItemData final : IReuseCellData {
  ::RandAwardData RandAwardData;
};

// A reward. Touching it shows a tooltip.
class ActivityAwardItem final : public UIReuseScrollViewCell {
 public:
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;
  void ShowTips();
  void HideTips();

  engine::Ref<engine::TextureWidget> iconTexture, chairmanOnlyTexture;
  engine::Ref<engine::Label> countLabel;

 private:
  std::shared_ptr<ActivityAwardItemData> data;
};
