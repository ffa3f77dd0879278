#pragma once

#include "game/ui/framework/WidgetBase.h"

#include <cstdint>

// Appears for a moment when the player gains or loses one of the contest's first three places.
class PondFishingRankToastWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Pond Fishing Rank Toast Widget";

  void Start() override;
  bool OnHide() override;

  std::int32_t rank = 0;
  bool rankUp = false;

 private:
  static constexpr float OffsetY = 130, TweenMoveTime = 0.3f;

  void SwellRank(engine::SceneObject* rankLabel) const;

  engine::Ref<engine::SceneObject> viewTransform;
  int tweenID = 0;
};
