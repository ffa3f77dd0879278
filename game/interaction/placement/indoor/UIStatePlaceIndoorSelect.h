#pragma once

#include "game/interaction/placement/indoor/UIStateHoldFurniture.h"

class Identity;

// The player moves furniture in the house or puts it away: one piece after a long press, or any number of them if the
// mode was opened with its button.
class UIStatePlaceIndoorSelect final : public UIStateHoldFurniture {
 public:
  UIStatePlaceIndoorSelect(Identity* targetIdentity, bool placeButton, bool modeChange);

  void Enter() override;
  // Puts the held piece back where it stood.
  void Leave() override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

  void OkPlace() override;
  void CancelPlace() override;
  void RetrievalProp() override;

 private:
  void SelectPlaceTarget();
  void SetPlaceProp();
  void ResetPlaceProp();
  void Release();
  void EndTurn() const;

  bool modeChange;
};
