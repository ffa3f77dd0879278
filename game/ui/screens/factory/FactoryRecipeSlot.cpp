#include "game/ui/screens/factory/FactoryRecipeSlot.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"

static const engine::Declares<FactoryRecipeSlot> declaredFactoryRecipeSlot("FactoryRecipeSlot");

void FactoryRecipeSlot::SwitchToDragView() {
  for (auto* name : {"BG", "Storage", "Arrow"}) {
    if (auto* part = object->Find(name)) part->SetActive(false);
  }
}
