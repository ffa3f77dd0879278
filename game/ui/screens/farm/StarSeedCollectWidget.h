#pragma once

#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/framework/lists/IReuseCellData.h"
#include "game/ui/framework/lists/UIReuseScrollViewCell.h"

#include <utility>
#include <vector>

namespace engine {
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine
class UIReuseGrid;

enum class StarSeedCollectStatus { None, PlayEffect, PlaySettlement, Stop };

struct StarSeedCollectSlotCell : IReuseCellData {
  StarSeedCollectSlotCell(int index, std::int32_t id, std::int32_t count) : ID(id), ItemCount(count) { Index = index; }

  const std::int32_t ID;  // number of the goods; -10 for crystals, -11 for hearts, any other value below 1 for coins
  const std::int32_t ItemCount;
};

// A product of a star seed, in the frame of its quality.
class StarSeedCollectSlot final : public UIReuseScrollViewCell {
 public:
  static int QualityOf(std::int32_t productID);
  void UpdateData(const std::shared_ptr<IReuseCellData>& cellData) override;

  engine::Ref<engine::Sprite> bg;
  engine::Ref<engine::TextureWidget> itemIcon;
  engine::Ref<engine::Label> count;
  engine::Ref<engine::SceneObject> effect;
};

// Shows the animation of a harvest of stars, then the list of its products.
class StarSeedCollectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "StarSeedCollectWidget";
  using Products = std::vector<std::pair<std::int32_t, std::int32_t>>;  // design numbers and counts

  // Adds a harvest. `action` runs when the screen closes, for whatever reason.
  void SetData(const Products& harvested, const std::vector<std::int32_t>& money, Core::Action<> action);
  void SetStatus(StarSeedCollectStatus status);

  void Start() override;
  void OnDestroy() override { RunHideActions(); }
  void OnSetupView() override { ShowPhase(); }
  void OnEndExpand() override;
  void OnClickClose();
  void OnClickShare();

  engine::Ref<engine::TextureWidget> anim;
  engine::Ref<engine::SceneObject> uiEffect, settlement, uiEffectObj;
  engine::Ref<UIReuseGrid> itemGrid;
  int maxUIEffectCount = 10;
  float radius = 1000;
  StarSeedCollectStatus PlayStatus = StarSeedCollectStatus::None;

 private:
  void ShowPhase();
  engine::Routine AwaitAnimation();
  engine::Routine GeneratePoints();
  void AddPoint(std::int32_t productID);
  void UpdateAllRewardView();
  engine::Routine ShowUIEffect();
  void ShowDropStartTips();
  void RunHideActions();

  Products products;
  std::vector<std::int32_t> coins;
  std::vector<Core::Action<>> hideActions_;
  std::vector<engine::Ref<engine::SceneObject>> points;  // oldest first
  bool _isMovingToRouletteChallengeView = false;
};
