#pragma once

#include "game/interaction/placement/indoor/UIStateEditRoom.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class FurnitureController;
class PlacementGrid;

// Base of the states in which the player holds a piece of furniture, new or from the room, with everything that stands
// on it.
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

  // Picks up `piece` from where it is. A piece for walls hangs at `heightOnWall`.
  void Hold(Piece piece, float heightOnWall);
  // Ends the highlighting of the held pieces: they are drawn like the rest of the room again.
  void LetGo();
  void ShowGrids(bool shown) const;

  // Checks whether the cells of posData are free, and shows the result.
  void UpdatePos();
  // Moves the models to posData: where the finger is if `floating` is true, else onto their cells.
  void Draw(bool floating);
  void Snap();
  void ShowBar() const;
  void Settle() override;
  virtual void OnDragged() {}

  static std::shared_ptr<Kivra::GrPos3> PositionOf(GridPos cell, float height);
  // Shows how the house's prosperity has changed since `prosperityBefore`.
  static void ShowHouseTooltip(std::int32_t prosperityBefore);

  Piece targetCtrl;
  std::vector<Piece> loadableCtrls;  // pieces that stand on the held one and move with it
  bool isWallType = false;
  float checkHeight = 0;  // height at which the piece would rest

 private:
  void Hang(float step);

  engine::Ref<engine::SceneObject> regionGridObj;
  engine::Ref<PlacementGrid> placementGrid;
  float hangingHeight = 0;
  float loadedTotalHeight = 0;
};
