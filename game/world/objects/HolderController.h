#pragma once

#include "game/foundation/grid/GridRect.h"
#include "game/world/objects/OutdoorGridObjectController.h"

#include <cstdint>
#include <optional>

class FieldObject;
class ModelHolder;
enum class GridOccupants : std::int32_t;

// The controller of something in the town whose scene object is a ModelHolder. It puts that on the ground or lets it
// float, and keeps its cells. A kind adds its data, Holder, and an OnLoad that makes the holder and ends in Show:
//
//   void FieldDecoController::OnLoad() {
//     auto* made = ResourceHelper::CreateFieldDeco(-1, "+FieldDeco", GameManager::Scene->OutdoorPropGroup.Get());
//     if (!made) return;
//     Object = GOHelper::GetOrAddComponent<FieldDecoObject>(made);
//     Object->modelName = Data->ArtifactRef->Exterior();
//     Show(Data->ArtifactRef->ID());
//   }
//
// Its constructor only stores; Controllers.h has what the managers share.
class HolderController : public OutdoorGridObjectController {
 public:
  HolderController(const InstanceID& id, GridOccupants occupant)
      : OutdoorGridObjectController(id), occupant_(occupant) {}
  ~HolderController() override;

  // Nothing while it is not loaded.
  virtual engine::SceneObject* GetSceneObject() const;
  void EnsureModelLoaded();
  void ApplyLuminance(float pointLightValue, float glowValue);
  // What the player is still placing: the server has given it no number yet, and it takes no cells.
  bool IsPreview() const { return ID().No() == 0; }

  // Shows it anew, after a change of its data. If the player is holding it, it stays in the player's hand.
  void Rebuild();
  // It leaves the town, and its cells are free whatever was being done with it.
  virtual void Remove();
  // Something else has left these cells. Those that it shared with this are still taken.
  void KeepCells(const GridRect& freed);

  void UpdatePhysics(bool floatingInPlaceMode) override;
  void OnSetGridOccupant() override;
  void OnUnsetGridOccupant() override;
  void OnChangeOverlayRenderMode(bool on) override;
  void OnPlace() override;
  void OnUnplace() override;
  void OnFree() override;

 protected:
  // Nothing while there is none. One that was freed is not asked for again.
  virtual ModelHolder* Holder() const = 0;
  virtual void ForgetHolder() = 0;

  // The holder has been made: it gets its identity, and counts as loaded.
  void Show(std::int32_t refID);
  // Of the ground under its cells.
  float GroundHeight() const;
  // Puts something there at once, facing as the placement does.
  void Put(FieldObject& thing, engine::Vector2 logicPos, float height) const;

  bool fallsToGround_ = false;  // it stands on whatever is there, and not on the bare ground

 private:
  GridOccupants occupant_;
  std::optional<GridRect> marked_;  // as they were marked, wherever the placement is by now
};
