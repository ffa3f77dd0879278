#pragma once

#include "game/data/grid/GridIndoorPlace.h"
#include "game/world/objects/GridObjectController.h"
#include "game/world/rooms/FurnitureObject.h"

#include <memory>
#include <optional>
#include <vector>

class FurnitureData;

// One piece of furniture in a room. The piece that the player is placing has number 0 and occupies no cells.
class FurnitureController final : public GridObjectController {
 public:
  // `data` must have a design.
  explicit FurnitureController(std::shared_ptr<FurnitureData> data);

  void SetData(std::shared_ptr<FurnitureData> data);
  void Spawn();
  void Despawn();
  void Relocate(GridPos localGridPos);

  // Moves the model to its cells or, if `floatingInPlaceMode` is true, to where the player drags it. Sets its height to
  // `floatingHeight` in both cases.
  void UpdatePlacePhysics(bool floatingInPlaceMode, float floatingHeight);
  // Marks the cells that the piece occupies, for other furniture and for paths.
  void SetIndoorPlaceGrid();
  void RemoveIndoorPlaceGrid();

  FurniturePlacement PlacementType() const;
  // FindLoadedCtrls() returns the pieces that stand on this one. IsLoadedCtrlMyself() returns whether this piece is
  // above the floor itself.
  std::vector<std::shared_ptr<FurnitureController>> FindLoadedCtrls() const;
  bool IsLoadedCtrlMyself() const;

  // Loads the model now. The model of a piece that is far away would be loaded later.
  void EnsureModelLoaded();
  engine::SceneObject* GetSceneObject() const { return Object ? Object->object : nullptr; }

  void OnLoad();
  void OnPlace();
  void OnUnplace();
  void OnFree();
  void OnChangeOverlayRenderMode(bool overlayOn) override;

  std::shared_ptr<FurnitureData> Data;
  engine::Ref<FurnitureObject> Object;

 private:
  // The cells as they were marked, even if the piece has been moved since.
  struct Marked {
    InstanceID id;
    GridRect cells;
    float height;
  };
  std::optional<Marked> marked_;
};
