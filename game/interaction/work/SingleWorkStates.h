#pragma once

#include "engine/scene/Ref.h"
#include "game/characters/MoveOptions.h"
#include "game/interaction/UIStateBase.h"

#include <memory>

class FieldPetController;
class TreeController;

// Base of the states in which the player's character walks up to one thing and works on it, while the camera watches.
// If it cannot get there, the state ends.
class SingleWorkState : public UIStateBase {
 public:
  void Leave() override;

 protected:
  using UIStateBase::UIStateBase;

  // Clears the screen and deselects everything, so that the work can be seen.
  void ClearStage();
  void Watch(const engine::SceneObject* thing);
  void WalkTo(const engine::SceneObject* thing, MoveToOptions options);
  virtual void OnArrive() = 0;
  // Returns a callback that ends this state. It does nothing if the state has already ended.
  Core::Action<> Ending();

 private:
  float currentZoomRate = 0;
};

// The player waters a tree in another player's town.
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

// The player cares for a pet in another player's town.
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

// The player fells a dead tree and plants one of the same kind in its place.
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
