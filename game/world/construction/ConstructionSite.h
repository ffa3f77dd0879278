#pragma once

#include "engine/routine/Routine.h"
#include "game/world/grid/GridMark.h"
#include "game/world/objects/FieldObject.h"

#include <string>

// The scaffold of something that has just been bought: its part "DRT" rises out of the ground in a cloud of dust, and
// then the thing's own scene object takes over. It stands on the scaffold's model.
class ConstructionSite : public FieldObject {
 public:
  // On an inactive object it is over at once.
  void StartRise(float depth, std::string dustEffect);
  // Hands back to its controller, and goes.
  void EndDirecting();
  // Goes without a word, with its dust and its marks on the cells: for a controller that is freed.
  void Dismantle();

  // Switched off during the rise, it has lost its routine.
  void OnEnable() override;
  // Its dust is among the effects, which are seen indoors too.
  void OnDisable() override;

  std::int32_t refId = 0;  // under which the scaffold goes back to its pool

 protected:
  // What happens before it rises: the workers come.
  virtual engine::Routine Prepare() { return {}; }
  virtual void OnRisen(float /*worldHeight*/) {}
  // Tells the controller, if that is still there, to show the thing itself.
  virtual void HandBack() = 0;
  virtual void ReleaseScaffold(engine::SceneObject* scaffold);

 private:
  engine::Routine RiseFromUnderground(float depth);
  void ClearAway();

  bool isAnimating_ = false, isDismantled_ = false;
  GridMarks marks_;
  engine::Ref<engine::SceneObject> dust_;
};
