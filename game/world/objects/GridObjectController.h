#pragma once

#include "game/world/objects/ObjectController.h"
#include "game/world/objects/PlacementData.h"

// The controller of something that stands on cells, in the town or in a room, and that the player can move.
class GridObjectController : public ObjectController {
 public:
  static constexpr float FloatingHeight = 0.5f;  // above the ground, while the player holds it

  using ObjectController::ObjectController;

  // Brings the scene object to its place: on the ground, or floating where it is dragged.
  virtual void UpdatePhysics(bool floatingInPlaceMode) { _isGrabbing = floatingInPlaceMode; }

  // The element of the ground under it, and its lucky powder.
  virtual void UpdateElement(bool /*isPlaceable*/) {}
  virtual void HideCreateElement() {}
  virtual void ShowElement(bool /*active*/) {}
  virtual void UpdateLuckyPowder() {}
  virtual void PlayUsePowderEffect() {}

  // The player puts it down, and picks it up. Placed stays as it is.
  void SetGridOccupant();
  void UnsetGridOccupant();
  void SetOverlayRenderMode(bool on) { OnChangeOverlayRenderMode(on); }

  virtual void OnSetGridOccupant() {}
  virtual void OnUnsetGridOccupant() {}
  virtual void OnChangeOverlayRenderMode(bool /*on*/) {}

  // The player is where it is: both outdoors, or both in the room.
  bool IsInCurrentWorld() const;

  PlacementData Placement;
  bool Placed = false;  // its cells are marked

 protected:
  bool _isGrabbing = false;
};
