#pragma once

#include "game/interaction/placement/indoor/UIStateHoldCovering.h"

// The player moves coverings and partitions from slot to slot, or puts them away. targetInstance.No() is the slot from
// which the held piece was taken.
class UIStatePlaceIndoorSelectEtc final : public UIStateHoldCovering {
 public:
  explicit UIStatePlaceIndoorSelectEtc(bool placeButton);

  void Enter() override;
  // Puts the held piece back into its slot.
  void Leave() override;
  InputResult OnTouchEnd(const Ray& ray, const Vector3& screenPos) override;

  void OkPlace() override;
  void CancelPlace() override;
  void RetrievalProp() override;
  void RetrievalAllProp() override;

 private:
  int OldSlot() const { return static_cast<int>(targetInstance.No()); }
  void PickUpPartition();
  void PickUpCovering(const Ray& ray);
  void SetPlaceProp();
  void ResetPlaceProp();
  void RemoveAllOfDesign();

  // Removes the held model. In the data the piece stays in its old slot until the server answers.
  void Release();
  // Redraws all slots of this kind from the data.
  static void Redraw(IdentifierType slots);
  GOAction<>::Pointer RedrawOnAnswer() const;
};
