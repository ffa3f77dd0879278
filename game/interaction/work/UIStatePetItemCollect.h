#pragma once

#include "engine/math/Vector.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/interaction/UIStateBase.h"

class PetObject;

// The camera watches a pet run off and come back with the item for which it was sent. Then the server is asked for the
// item.
class UIStatePetItemCollect final : public UIStateBase {
 public:
  static constexpr float TimeLimit = 10;  // seconds after which a pet that is stuck is put back

  UIStatePetItemCollect(std::int32_t selectRefID, const InstanceID& petID)
      : UIStateBase(UIState::PetItemCollect), selectRefID(selectRefID), petID(petID) {}

  // Returns how far the pet runs along each axis: between `min` and `max`, with signs that depend on the camera's
  // direction.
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
