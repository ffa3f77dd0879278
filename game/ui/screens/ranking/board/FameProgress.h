#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

// Shows how famous the player is: their grade, their points, and the points at which they rise or fall when the turn
// ends.
class FameProgress final : public engine::Component {
 public:
  void UpdateMyFameInfo() const;
  void OnClickShowTooltipUp(engine::SceneObject* anchor);
  void OnClickShowTooltipDown(engine::SceneObject* anchor);
  void HideTooltipFameRanking();

  engine::Ref<engine::ProgressBar> score, upMarker, downMarker, upFill, downFill;
  engine::Ref<engine::Sprite> fameIcon;
  engine::Ref<engine::Label> gradeName;
};
