#pragma once

#include "game/interaction/placement/indoor/UIStateEditRoom.h"

#include <memory>
#include <vector>

class HouseInteriorController;

// The player holds what goes into one slot of the room: a piece of floor covering or of wallpaper, or a partition.
class UIStateHoldCovering : public UIStateEditRoom {
 public:
  using UIStateEditRoom::UIStateEditRoom;

  void Enter() override;
  void Leave() override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;
  void UpdateDir() override;

 protected:
  // A design for a slot; 0 empties it.
  struct Laid {
    int slotNo;
    std::int32_t furnitureRef;
  };

  static std::shared_ptr<HouseInteriorController> Room();
  bool IsPartition() const { return kind == IdentifierType::Partition; }

  // Makes a model of targetRefId, and holds it over that cell.
  void Hold(GridPos cell, Direction direction);
  void DropModel();
  // Tests the cell of posData, and puts the model and its box there.
  void UpdatePos();
  void Snap();
  void ShowBar() const;
  void Settle() override;

  // Under what is held; 0 when there is none.
  int FindSlot() const;
  void SendReplace(const std::vector<Laid>& slots, GOAction<>::Pointer ackHandler) const;

  IdentifierType kind = IdentifierType::Undefined;  // Linoleum, WallPaper or Partition
  std::int32_t targetRefId = 0;

 private:
  engine::SceneObject* MakeModel() const;
};
