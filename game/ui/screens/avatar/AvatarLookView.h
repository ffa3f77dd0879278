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
  // Marks on a screen where the feet are meant to be. The picture's own camera decides where they are.
  engine::Ref<engine::SceneObject> footReference;

 private:
  engine::Vector3 savedRoate;
};

// The same finger turns any other model.
class EquipmentLookView final : public engine::Component {
 public:
  void OnDrag(engine::Vector2 step);

  engine::Ref<engine::SceneObject> target;
};
