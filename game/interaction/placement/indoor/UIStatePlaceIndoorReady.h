#pragma once

#include "game/interaction/UIStateBase.h"

// The player chooses something to put into the house. A drag on the room moves the view, a tap ends the choosing.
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
  bool isMinDistance = false;  // the touch may still be a tap
};
