#pragma once

#include "engine/scene/Ref.h"
#include "game/characters/MoveOptions.h"
#include "game/interaction/UIStateBase.h"

#include <memory>

class FieldPetController;
class TreeController;

// The player's character walks up to one thing and works on it, while the camera watches. When it does not get there,
// the player is free again.
class SingleWorkState : public UIStateBase {
 public:
  void Leave() override;

 protected:
  using UIStateBase::UIStateBase;

  // Puts aside all that would be in the way of the picture.
  void ClearStage();
  void Watch(const engine::SceneObject* thing);
  void WalkTo(const engine::SceneObject* thing, MoveToOptions options);
  virtual void OnArrive() = 0;
  // Back to walking, unless the player has turned to something else by then.
  Core::Action<> Ending();

 private:
  float currentZoomRate = 0;
};

// Waters a tree in somebody else's town.
class UIStateTreeWater final : public SingleWorkState {
 public:
  explicit UIStateTreeWater(std::weak_ptr<TreeController> treeCtrl)
      : SingleWorkState(UIState::TreeWater), treeCtrl(treeCtrl) {}

  void Enter() override;
  void Leave() override;
  bool HasCameraStateControl() const override { return true; }

 private:
  void OnArrive() override;
  void Report();
  engine::SceneObject* FindTree() const;

  std::weak_ptr<TreeController> treeCtrl;
};

// Cares for a pet in somebody else's town.
class UIStatePetCare final : public SingleWorkState {
 public:
  explicit UIStatePetCare(std::weak_ptr<FieldPetController> fieldPetCtrl)
      : SingleWorkState(UIState::PetCare), fieldPetCtrl(fieldPetCtrl) {}

  void Enter() override;
  void Leave() override;
  bool HasCameraStateControl() const override { return true; }

 private:
  void OnArrive() override;

  std::weak_ptr<FieldPetController> fieldPetCtrl;
};

// Fells a dead tree, and plants one of its kind in its place.
class UIStateTreePlant final : public SingleWorkState {
 public:
  explicit UIStateTreePlant(engine::Ref<engine::SceneObject> target)
      : SingleWorkState(UIState::TreePlant), target(target) {}

  void Enter() override;
  void Leave() override;

 private:
  void OnArrive() override;
  static void CutTarget(std::weak_ptr<TreeController> felled);

  engine::Ref<engine::SceneObject> target;
};
