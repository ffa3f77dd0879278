#pragma once

#include "game/interaction/UIStateBase.h"

// The catalogue is open. The player can look around before choosing an object to place in the town.
class UIStatePlaceOutdoorReady final : public UIStateBase {
 public:
  UIStatePlaceOutdoorReady() : UIStateBase(UIState::PlaceOutdoorReady) {}

  void Enter() override;
  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

 private:
  bool dragWorld = false;
  bool isMinDistance = false;  // whether the finger has moved so little that the touch is still a tap
};
