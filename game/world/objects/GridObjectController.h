#pragma once

#include "game/world/objects/ObjectController.h"
#include "game/world/objects/PlacementData.h"

// The controller of something that stands on cells, in the town or in a room, and that the player can move.
class GridObjectController : public ObjectController {
 public:
  static constexpr float FloatingHeight = 0.5f;  // above the ground, while the player moves it

  using ObjectController::ObjectController;

  // Puts the scene object on the ground, or lets it float where the player drags it.
  virtual void UpdatePhysics(bool floatingInPlaceMode) { _isGrabbing = floatingInPlaceMode; }

  // Show and hide marks for the element of the ground below, and the stardust on the thing.
  virtual void UpdateElement(bool /*isPlaceable*/) {}
  virtual void HideCreateElement() {}
  virtual void ShowElement(bool /*active*/) {}
  virtual void UpdateLuckyPowder() {}
  virtual void PlayUsePowderEffect() {}

  // SetGridOccupant() and UnsetGridOccupant() mark and clear the thing's cells while the player moves it. `Placed` does
  // not change.
  void SetGridOccupant();
  void UnsetGridOccupant();
  void SetOverlayRenderMode(bool on) { OnChangeOverlayRenderMode(on); }

  virtual void OnSetGridOccupant() {}
  virtual void OnUnsetGridOccupant() {}
  virtual void OnChangeOverlayRenderMode(bool /*on*/) {}

  // Whether the player is in the same world as the thing: both outdoors, or both in the room.
  bool IsInCurrentWorld() const;

  PlacementData Placement;
  bool Placed = false;  // its cells are marked as taken

 protected:
  bool _isGrabbing = false;
};
