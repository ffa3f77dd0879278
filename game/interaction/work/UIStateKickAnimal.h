#pragma once

#include "game/interaction/UIStateBase.h"

#include <memory>

class AnimalController;

// The player's character walks up to a wild animal and chases it away. Touches have no effect until then.
class UIStateKickAnimal final : public UIStateBase {
 public:
  explicit UIStateKickAnimal(std::weak_ptr<AnimalController> animalCtrl)
      : UIStateBase(UIState::KickAnimal), animalCtrl(std::move(animalCtrl)) {}

  // Returns the animal at which the camera looks, or nullptr if it has gone.
  engine::SceneObject* GetViewTarget() const;

  void Enter() override;
  void Update() override;
  void Leave() override;
  bool HasCameraStateControl() const override { return true; }
  InputResult OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) override {
    return InputResult::OverrideAndReturn;
  }
  InputResult OnTouchMove(const Ray&, const Vector3&) override { return InputResult::OverrideAndReturn; }
  InputResult OnTouchEnd(const Ray&, const Vector3&) override { return InputResult::OverrideAndReturn; }

 private:
  void Approach();

  std::weak_ptr<AnimalController> animalCtrl;
  float currentZoomRate = 0;
  bool hasArrived_ = false;
};
