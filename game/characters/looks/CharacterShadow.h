#pragma once

#include "engine/scene/Component.h"

// The dark spot on the ground below a character.
class CharacterShadow final : public engine::Component {
 public:
  // Creates or removes the shadow, depending on the quality setting.
  void InitShadow();
  void ShowShadow();
  void HideShadow();
  // Switches between the shadows for indoors and outdoors, depending on where the character is.
  void ResetShadow();
  // Called when the character begins to open a door, and afterwards. The shadow stays at the character's position.
  void AttachToSpine();
  void ReleaseFromSpine();

  bool shadowOn = false;
  bool attachToSpine = false;
  engine::Ref<engine::SceneObject> spineTransform;

 private:
  engine::Ref<engine::SceneObject> fxShadow;
};

// Makes a shadow larger when the character raises its hands.
class CharacterShadowScaler final : public engine::Component {
 public:
  void Update() override;

  engine::Ref<engine::SceneObject> shadow;

 private:
  void FindToes();

  engine::Ref<engine::SceneObject> toeL, toeR;
};
