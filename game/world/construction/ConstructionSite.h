#pragma once

#include "engine/routine/Routine.h"
#include "game/world/grid/GridMark.h"
#include "game/world/objects/FieldObject.h"

#include <string>

// The scaffold of something that has just been bought: its part "DRT" rises out of the ground in a cloud of dust, and
// then the bought thing's own scene object replaces it. This component sits on the scaffold's model.
class ConstructionSite : public FieldObject {
 public:
  // Starts the rise. On an inactive object it ends at once.
  void StartRise(float depth, std::string dustEffect);
  // Ends the rise: tells the controller to show the bought thing, and removes the scaffold.
  void EndDirecting();
  // Removes the scaffold with its dust and its marks on the grid, without telling the controller. Called when the
  // controller is freed.
  void Dismantle();

  // Ends a rise that was interrupted: an object that is switched off loses its routine.
  void OnEnable() override;
  // Removes the dust. It belongs to the scene's effects, which would stay visible indoors.
  void OnDisable() override;

  std::int32_t refId = 0;  // number of the design, by which the scaffold goes back to its pool

 protected:
  // Runs before the scaffold rises, for example to call the workers.
  virtual engine::Routine Prepare() { return {}; }
  virtual void OnRisen(float /*worldHeight*/) {}
  // Tells the controller, if it still exists, to show the bought thing.
  virtual void HandBack() = 0;
  virtual void ReleaseScaffold(engine::SceneObject* scaffold);

 private:
  engine::Routine RiseFromUnderground(float depth);
  void ClearAway();

  bool isAnimating_ = false, isDismantled_ = false;
  GridMarks marks_;
  engine::Ref<engine::SceneObject> dust_;
};
