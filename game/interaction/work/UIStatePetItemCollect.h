#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/interaction/UIStateBase.h"

class PetObject;

// The camera watches a pet run off and come back with what it was sent for. Then the server is asked for that.
class UIStatePetItemCollect final : public UIStateBase {
 public:
  static constexpr float TimeLimit = 10;  // seconds; one that is stuck is put back

  UIStatePetItemCollect(std::int32_t selectRefID, const InstanceID& petID)
      : UIStateBase(UIState::PetItemCollect), selectRefID(selectRefID), petID(petID) {}

  // How far it runs along each axis, with the signs that the camera's direction gives.
  static engine::Vector2 CalcRandomPosition(float min, float max);

  void Enter() override;
  void Update() override;
  void Leave() override;
  InputResult OnZoom(float) override { return InputResult::OverrideAndReturn; }
  bool HasCameraStateControl() const override { return true; }

 private:
  void ComeBackPos(bool forceUpdate);
  void CollectItem();

  std::int32_t selectRefID;
  InstanceID petID;
  engine::Ref<PetObject> petObj;
  engine::Vector2 originPos;
  float currentZoomRate = 0, stateTimer = 0;
  bool isRequest = false;
};
