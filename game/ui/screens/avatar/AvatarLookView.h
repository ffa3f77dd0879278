#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <memory>

class CharacterAppearenceData;

// Draws an avatar into UIManager's characterViewRT, which a screen shows. A horizontal drag turns the avatar.
class AvatarLookView final : public engine::Component {
 public:
  // With `ignoreReset` the avatar is turned like the previous one, unless HideAppearence() was called in between.
  void ShowAppearence(bool ignoreReset, float viewportSize);
  void HideAppearence();
  void OnDrag(engine::Vector2 step);

  // The avatar's model. All screens share it, because only one avatar is shown at a time.
  static inline engine::Ref<engine::SceneObject> Model;

  std::shared_ptr<CharacterAppearenceData> avatarAppearence;
  // Marks the place of the feet in the template. Not used here: the picture's own camera decides where they are.
  engine::Ref<engine::SceneObject> footReference;

 private:
  engine::Vector3 savedRoate;
};

// Turns the model `target` by a horizontal drag.
class EquipmentLookView final : public engine::Component {
 public:
  void OnDrag(engine::Vector2 step);

  engine::Ref<engine::SceneObject> target;
};
