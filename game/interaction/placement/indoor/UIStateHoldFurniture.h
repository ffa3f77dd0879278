#pragma once

#include "game/interaction/placement/indoor/UIStateEditRoom.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class FurnitureController;
class PlacementGrid;

// The player holds a piece of furniture, new or from the room, with whatever stands on it.
class UIStateHoldFurniture : public UIStateEditRoom {
 public:
  using UIStateEditRoom::UIStateEditRoom;

  void Enter() override;
  void Leave() override;
  InputResult OnTouchMove(const Ray& ray, const Vector3& screenPos) override;

  void UpdateDir() override;
  void MoveUp() override { Hang(0.5f); }
  void MoveDown() override { Hang(-0.5f); }

 protected:
  using Piece = std::shared_ptr<FurnitureController>;
  static constexpr float kRoomHeight = 3;

  // Takes the piece up from where it is; one for a wall hangs at that height.
  void Hold(Piece piece, float heightOnWall);
  // From now on the piece is drawn like the rest of the room.
  void LetGo();
  void ShowGrids(bool shown) const;

  // Tests the cells of posData, and shows the verdict.
  void UpdatePos();
  // The models follow posData: where the finger has them, or on their cells.
  void Draw(bool floating);
  void Snap();
  void ShowBar() const;
  void Settle() override;
  virtual void OnDragged() {}

  static std::shared_ptr<Kivra::GrPos3> PositionOf(GridPos cell, float height);
  // Tells how the house's prosperity has changed.
  static void ShowHouseTooltip(std::int32_t prosperityBefore);

  Piece targetCtrl;
  std::vector<Piece> loadableCtrls;  // that stand on it, and travel with it
  bool isWallType = false;
  float checkHeight = 0;  // at which it would rest

 private:
  void Hang(float step);

  engine::Ref<engine::SceneObject> regionGridObj;
  engine::Ref<PlacementGrid> placementGrid;
  float hangingHeight = 0;
  float loadedTotalHeight = 0;
};
