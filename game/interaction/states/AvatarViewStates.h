#pragma once

#include "engine/math/Vector.h"
#include "game/interaction/UIStateBase.h"

class CharacterBase;
class ShopDisplay;

// A finger that is drawn across the screen turns the player's character.
class AvatarTurning {
 public:
  void Begin(const engine::Vector3& screenPos) { lastTouchPos = screenPos; }
  // Gives the degrees.
  float Move(const engine::Vector3& screenPos);

 private:
  engine::Vector3 lastTouchPos;
};

// The player's character is seen from near, beside a screen that changes its looks.
class UIStateAvatarView : public UIStateBase {
 public:
  using UIStateBase::UIStateBase;

  bool HasCameraStateControl() const override { return true; }
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;

 protected:
  // The character gets up and stands still, and the whole HUD makes room.
  static void EnterDressingRoom();
  // The money stays in view.
  static void MakeRoomForShopping();
  static void Announce();
  static void PlayPopSound();

  AvatarTurning turning;
};

// The player replaces gender, hair and face.
class UIStateChangeAvatar final : public UIStateAvatarView {
 public:
  UIStateChangeAvatar() : UIStateAvatarView(UIState::ChangeAvatar) {}

  void Enter() override;
  void Leave() override;
};

// The player changes clothes, on a screen that the caller shows.
class UIStateMyCostume final : public UIStateAvatarView {
 public:
  UIStateMyCostume() : UIStateAvatarView(UIState::MyCostume) {}

  void Enter() override;
  void Leave() override;
};

// The player tries on what a shop has for sale.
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
  float currentYaw = 0, playerAngle = 0;  // of the camera and the character, to go back to
  engine::Ref<engine::SceneObject> chairMesh;
  float chairMeshAngle = 0;  // where it is turning to
};
