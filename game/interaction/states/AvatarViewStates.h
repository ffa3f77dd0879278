#pragma once

#include "engine/math/Vector.h"
#include "game/interaction/UIStateBase.h"

class CharacterBase;
class ShopDisplay;

// Turns the player's character while a finger is dragged across the screen.
class AvatarTurning {
 public:
  void Begin(const engine::Vector3& screenPos) { lastTouchPos = screenPos; }
  // Returns by how many degrees the character is turned.
  float Move(const engine::Vector3& screenPos);

 private:
  engine::Vector3 lastTouchPos;
};

// Base of the states in which the player looks at the character from near and changes its looks on a screen.
class UIStateAvatarView : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  bool HasCameraStateControl() const override { return true; }
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;

 protected:
  // Makes the character get up and stand still, and hides the HUD.
  static void EnterDressingRoom();
  // Hides the HUD except for its top, where the player's money is shown.
  static void MakeRoomForShopping();
  static void Announce();
  static void PlayPopSound();

  AvatarTurning turning;
};

// The player changes the character's gender, hair and face.
class UIStateChangeAvatar final : public UIStateAvatarView {
 public:
  UIStateChangeAvatar() : UIStateAvatarView(UIState::ChangeAvatar) {}

  void Enter() override;
  void Leave() override;
};

// The player changes clothes. There is no screen for this yet.
class UIStateMyCostume final : public UIStateAvatarView {
 public:
  UIStateMyCostume() : UIStateAvatarView(UIState::MyCostume) {}

  void Enter() override;
  void Leave() override;
};

// The player tries on clothes that a shop sells.
class UIStateTryOn final : public UIStateAvatarView {
 public:
  explicit UIStateTryOn(ShopDisplay* display);

  void Enter() override;
  void Leave() override;

 private:
  engine::Ref<ShopDisplay> equipmentDP;
};

// The player sits in the hairdresser's chair, which turns with them, and chooses new looks.
class UIStateBeautyShop final : public UIStateAvatarView {
 public:
  UIStateBeautyShop() : UIStateAvatarView(UIState::BeautyShop) {}

  void Enter() override;
  void Update() override;
  void Leave() override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray&, const Vector3&) override { return InputResult::OverrideAndReturn; }
  InputResult OnRotate(float) override { return InputResult::OverrideAndReturn; }

 private:
  engine::Ref<CharacterBase> playerCharacter;
  // Angles of the camera and the character before this state, which Leave() restores.
  float currentYaw = 0, playerAngle = 0;
  engine::Ref<engine::SceneObject> chairMesh;
  float chairMeshAngle = 0;  // angle to which the chair is turning
};
