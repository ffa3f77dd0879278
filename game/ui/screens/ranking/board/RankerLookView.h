#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <memory>

class CharacterAppearenceData;

// Shows a player of a ranking as a figure that a finger can turn. The hall of fame shows several figures, each in a
// picture of its own.
class RankerLookView final : public engine::Component {
 public:
  void ShowAppearence() const;
  void HideAppearence() const;
  void ShowFameHallAppearence(int index);
  void HideFameHallAppearence(int index) const;
  void OnDrag(engine::Vector2 step);
  // Animate the figure in the hall of fame.
  void StartWinAnim();
  void StartLoseAnim();

  std::shared_ptr<CharacterAppearenceData> avatarAppearence;
  // Marks where the figure's feet should be on the screen. Not used, because the figure is placed by the camera that
  // draws it.
  engine::Ref<engine::SceneObject> footReference;
  bool fameCameraDragEnable = false;  // whether dragging also turns the figure in the hall of fame
  int fameHallCamIndex = 0;
};
