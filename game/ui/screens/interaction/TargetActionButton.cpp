/*
 * Turns a button into its drag view by hiding its background and arrow, skipping whichever of them
 * is absent.
 */
#include "game/ui/screens/interaction/TargetActionButton.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"

static const engine::Declares<TargetActionButton> declaredTargetActionButton("TargetActionButton");

void TargetActionButton::SwitchToDragView() {
  for (auto* name : {"BG", "Arrow"}) {
    if (auto* part = object->Find(name)) part->SetActive(false);
  }
}
