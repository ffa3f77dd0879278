#pragma once

#include "game/world/objects/OutdoorGridObjectController.h"

#include <memory>
#include <optional>

class ArtifactData;
class FloorTileObject;
namespace engine {
class Template;
}

// Brings one piece of a path, a fence or a waterway into the town. It marks its cell with its kind, and by these marks
// its neighbours know how to join it.
class FloorTileController final : public OutdoorGridObjectController {
 public:
  // The template's first child is the tile; those called "01" to "16" have its shapes.
  FloorTileController(std::shared_ptr<ArtifactData> data, std::shared_ptr<engine::Template> tileTemplate);

  void SetData(std::shared_ptr<ArtifactData> data);
  engine::SceneObject* GetSceneObject() const;
  // Takes the shape that joins its neighbours.
  void SetFloorAttr();
  // Turns a fence's post on by so many degrees.
  void SetTopDirection(float angle);
  // It leaves the town, and its cell is free whatever was being done with it.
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
  std::optional<GridRect> marked_;  // as they were marked, wherever the placement is by now
};
