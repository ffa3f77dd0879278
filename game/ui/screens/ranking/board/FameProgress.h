#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

// How famous the player is: their grade, their points, and with how many they rise or fall at the end of the turn.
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
