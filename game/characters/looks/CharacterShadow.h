#pragma once

#include "engine/scene/Component.h"

// The dark spot under a character's feet.
class CharacterShadow final : public engine::Component {
 public:
  // Makes it or takes it away, as the quality has it.
  void InitShadow();
  void ShowShadow();
  void HideShadow();
  // It looks different indoors.
  void ResetShadow();
  // While the character goes through a door.
  void AttachToSpine();
  void ReleaseFromSpine();

  bool shadowOn = false;
  bool attachToSpine = false;
  engine::Ref<engine::SceneObject> spineTransform;

 private:
  engine::Ref<engine::SceneObject> fxShadow;
};

// Lets a shadow grow as the hands go up.
class CharacterShadowScaler final : public engine::Component {
 public:
  void Update() override;

  engine::Ref<engine::SceneObject> shadow;

 private:
  void FindToes();

  engine::Ref<engine::SceneObject> toeL, toeR;
};
