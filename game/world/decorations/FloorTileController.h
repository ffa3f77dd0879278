#pragma once

#include "game/world/objects/OutdoorGridObjectController.h"

#include <memory>
#include <optional>

class ArtifactData;
class FloorTileObject;
namespace engine {
class Template;
}

// Shows one piece of a path, a fence or a waterway in the town. It marks its cell with its kind, so that its neighbours
// can join it.
class FloorTileController final : public OutdoorGridObjectController {
 public:
  // The template's first child is the tile. The children called "01" to "16" have the shapes that the tile can take.
  FloorTileController(std::shared_ptr<ArtifactData> data, std::shared_ptr<engine::Template> tileTemplate);

  void SetData(std::shared_ptr<ArtifactData> data);
  engine::SceneObject* GetSceneObject() const;
  // Gives the tile the shape that joins it to its neighbours.
  void SetFloorAttr();
  // Turns the post of a fence by `angle` degrees.
  void SetTopDirection(float angle);
  // Removes the tile from the town and frees its cell, even while the player is moving the tile.
  void Remove();

  void UpdatePhysics(bool floatingInPlaceMode) override;
  void OnSetGridOccupant() override;
  void OnUnsetGridOccupant() override;
  void OnChangeOverlayRenderMode(bool on) override;
  void OnLoad() override;
  void OnFree() override;
  void OnPlace() override;
  void OnUnplace() override;

  std::shared_ptr<ArtifactData> Data;
  engine::Ref<FloorTileObject> floorTileObject;

 private:
  bool IsFence() const;
  void ShowIdentity();

  std::shared_ptr<engine::Template> template_;
  std::optional<GridRect> marked_;  // the cells that are marked as taken; Placement may have changed since
};
