#pragma once

#include "engine/math/Bounds.h"
#include "game/data/player/TItemType.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>

namespace engine {
class Label;
class Sprite;
}  // namespace engine

// Explains a reward, with an arrow that points at it. Lies above the reward if there is room, else beside or below it.
// Does not close by itself.
class TooltipRewardItem final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "Tooltip Reward Item";

  engine::Ref<engine::Label> uiName, uiDesc, uiCount;
  engine::Ref<engine::Sprite> uiFrame;
  engine::Ref<engine::SceneObject> uiArrow, uiContent;
  int arrowHeight = 30, arrowPadding = 5;
  int frameHeight = 90;  // height without the texts

  // `offset` is the distance from the target's middle.
  void UpdateView(engine::SceneObject* newTarget, float offset, TItemType type, std::int32_t refID,
                  std::int32_t newCount);
  void SetItem(TItemType type, std::int32_t refID, std::int32_t newCount);
  float GetContentDistance() const { return targetDistance + static_cast<float>(arrowHeight); }
  void UpdatePosition();

  void OnUpdateView() override;

 private:
  engine::Routine Appear();

  engine::Ref<engine::SceneObject> target;
  float targetDistance = 0;
  TItemType itemType = TItemType::None;
  std::int32_t itemRefID = 0, count = 0;
};
