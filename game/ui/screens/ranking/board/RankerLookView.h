#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <memory>

class CharacterAppearenceData;

// Somebody from a ranking as a figure, which a finger turns. The screen shows the picture: UIManager's rankerViewRT, or
// for the hall of fame, where several stand side by side, its fameHallRenderTexDic.
class RankerLookView final : public engine::Component {
 public:
  void ShowAppearence() const;
  void HideAppearence() const;
  void ShowFameHallAppearence(int index);
  void HideFameHallAppearence(int index) const;
  void OnDrag(engine::Vector2 step);
  // For the figure in the hall of fame.
  void StartWinAnim();
  void StartLoseAnim();

  std::shared_ptr<CharacterAppearenceData> avatarAppearence;
  // Marks on the screen where the feet are meant to be. The picture's own camera decides where they are.
  engine::Ref<engine::SceneObject> footReference;
  bool fameCameraDragEnable = false;  // the finger turns the figure in the hall, too
  int fameHallCamIndex = 0;
};
