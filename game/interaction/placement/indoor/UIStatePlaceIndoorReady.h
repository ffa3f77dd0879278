#pragma once

#include "game/interaction/UIStateBase.h"

// The player chooses furniture from the catalogue. Outside lessons, a drag on the room moves the view and a tap ends
// this state.
class UIStatePlaceIndoorReady final : public UIStateBase {
 public:
  UIStatePlaceIndoorReady() : UIStateBase(UIState::PlaceIndoorReadey) {}

  void Enter() override;
  void Leave() override;
  InputResult OnTouchBegin(engine::SceneObject* hitObject, const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

 private:
  bool dragWorld = false;
  bool isMinDistance = false;  // whether the touch may still be a tap
};
