#pragma once

#include "game/data/grid/GridIndoorPlace.h"
#include "game/world/objects/GridObjectController.h"
#include "game/world/rooms/FurnitureObject.h"

#include <memory>
#include <optional>
#include <vector>

class FurnitureData;

// One piece of furniture in a room. The piece that is being placed has number 0, and takes no cells.
class FurnitureController final : public GridObjectController {
 public:
  // Its design must be there.
  explicit FurnitureController(std::shared_ptr<FurnitureData> data);

  void SetData(std::shared_ptr<FurnitureData> data);
  void Spawn();
  void Despawn();
  void Relocate(GridPos localGridPos);

  // On its cells, or where it is dragged; at that height.
  void UpdatePlacePhysics(bool floatingInPlaceMode, float floatingHeight);
  // The room that it takes, from other furniture and from paths.
  void SetIndoorPlaceGrid();
  void RemoveIndoorPlaceGrid();

  FurniturePlacement PlacementType() const;
  // What stands on it; and whether it stands on something itself.
  std::vector<std::shared_ptr<FurnitureController>> FindLoadedCtrls() const;
  bool IsLoadedCtrlMyself() const;

  // One that is far away gets its model late; this one needs it now.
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
  // As they were marked, wherever the piece is by now.
  struct Marked {
    InstanceID id;
    GridRect cells;
    float height;
  };
  std::optional<Marked> marked_;
};
