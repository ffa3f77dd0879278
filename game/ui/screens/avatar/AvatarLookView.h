#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <memory>

class CharacterAppearenceData;

// Somebody in a look, for a screen to show in UIManager's characterViewRT. A finger that is drawn across turns them.
class AvatarLookView final : public engine::Component {
 public:
  // With ignoreReset they face the way that the player has turned the last one.
  void ShowAppearence(bool ignoreReset, float viewportSize);
  void HideAppearence();
  void OnDrag(engine::Vector2 step);

  // There is one at a time, for all screens.
  static inline engine::Ref<engine::SceneObject> Model;

  std::shared_ptr<CharacterAppearenceData> avatarAppearence;

 private:
  engine::Vector3 savedRoate;
};
