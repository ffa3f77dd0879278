#pragma once

#include "game/interaction/placement/indoor/UIStateEditRoom.h"

#include <memory>
#include <vector>

class HouseInteriorController;

// Base of the states in which the player holds something for one slot of the room: a floor covering, wallpaper or a
// partition.
class UIStateHoldCovering : public UIStateEditRoom {
 public:
  using UIStateEditRoom::UIStateEditRoom;

  void Enter() override;
  void Leave() override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  void UpdateDir() override;

 protected:
  // The furniture design in a slot. A furnitureRef of 0 empties the slot.
  struct Laid {
    int slotNo;
    std::int32_t furnitureRef;
  };

  static std::shared_ptr<HouseInteriorController> Room();
  bool IsPartition() const { return kind == IdentifierType::Partition; }

  // Makes a model of targetRefId and holds it over `cell`.
  void Hold(GridPos cell, Direction direction);
  void DropModel();
  // Checks whether the cell of posData is free, and moves the model and its box there.
  void UpdatePos();
  void Snap();
  void ShowBar() const;
  void Settle() override;

  // Returns the number of the slot under the held thing, or 0 if there is none.
  int FindSlot() const;
  void SendReplace(const std::vector<Laid>& slots, GOAction<>::Pointer ackHandler) const;

  IdentifierType kind = IdentifierType::Undefined;  // Linoleum, WallPaper or Partition
  std::int32_t targetRefId = 0;

 private:
  engine::SceneObject* MakeModel() const;
};
