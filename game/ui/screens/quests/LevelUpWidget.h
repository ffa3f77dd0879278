#pragma once

#include "game/data/player/MyAvatarData.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

namespace engine {
class Grid;
class Label;
class ScrollView;
class Template;
class TextureWidget;
}  // namespace engine

// Celebrates a new level or previews the next one: what it unlocks, and what the player is given for it.
class LevelUpWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Level Up Widget";

  enum class VIEW_TYPE : std::int32_t { LEVEL_UP = 0, LEVEL_PREVIEW = 1 };
  enum class REWARD_OPEN_TYPE : std::int32_t {
    NONE,
    CRYSTAL,
    COIN,
    HEART,
    STUFF,
    FURNITURE,
    EQUIPMENT,
    FACTORY,
    RANCH,
    FARM,
    FIELDPROP,
    DWELLERTICKET,
    NORMALTICKET
  };
  struct RewardOpenSlot {
    REWARD_OPEN_TYPE slotType{};
    std::int32_t refId = 0;
    std::string resourceName;  // the icon's name
    std::int32_t bundleNumber = -1;
    std::string extName;
    std::int64_t count = 0;  // 0 if no number is shown
  };

  void Start() override;
  void OnUpdateView() override;
  void OnClose();
  void OnNavigateBack() { OnClose(); }

  VIEW_TYPE viewType{};
  std::int32_t level = 0;
  // The rewards. Set by the caller for a new level; a preview takes them from the level's design.
  std::int32_t rewardCrystal = 0, rewardCoin = 0, rewardHeart = 0;
  std::vector<MyAvatarData::AssetAcquisition> rewardItems;
  Core::Action<> closeHandler;

  std::shared_ptr<engine::Template> itemSlot;
  engine::Ref<engine::Grid> newItemGrid, rewardItemGrid;
  std::vector<RewardOpenSlot> newItemSlots, rewardItemSlots;

 private:
  void CollectPreviewRewards();
  void MakeNewItemSlots();
  void MakeRewardItemSlots();
  void Fill(engine::Grid& grid, const std::vector<RewardOpenSlot>& slots);
};

// One thing that a level unlocks or gives. Holding it shows a tooltip.
class LevelUpSlot final : public engine::Component {
 public:
  void UpdateView(engine::ScrollView* scrollView);
  void SetSlotItem(std::int32_t level, LevelUpWidget::RewardOpenSlot slot);
  void OnPressSlot();
  void OnReleaseSlot();

  engine::Ref<engine::TextureWidget> itemTexture;
  engine::Ref<engine::Label> count;
  LevelUpWidget::RewardOpenSlot slotInfo;
};
