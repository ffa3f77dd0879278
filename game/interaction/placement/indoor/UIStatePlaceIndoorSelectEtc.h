#pragma once

#include "game/interaction/placement/indoor/UIStateHoldCovering.h"

// The player moves coverings and partitions from slot to slot, or puts them away. The number of targetInstance is the
// slot that the held piece has come from.
class UIStatePlaceIndoorSelectEtc final : public UIStateHoldCovering {
 public:
  explicit UIStatePlaceIndoorSelectEtc(bool placeButton);

  void Enter() override;
  // What is held goes back into its slot.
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

  // Lets go of what is held. The data has it in its old slot, until the server says otherwise.
  void Release();
  // Shows the slots of that kind as the data has them.
  static void Redraw(IdentifierType slots);
  GOAction<>::Pointer RedrawOnAnswer() const;
};
