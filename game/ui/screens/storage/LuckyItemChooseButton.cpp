#include "game/ui/screens/storage/LuckyItemChooseButton.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Sprite.h"

static const engine::Declares<LuckyItemChooseButton> declaredLuckyItemChooseButton("LuckyItemChooseButton");

void LuckyItemChooseButton::SwitchToDragView() {
  if (auto* frame = GetComponent<engine::Sprite>()) engine::SceneObject::Destroy(frame);
  for (auto* name : {"On", "Arrow"}) {
    if (auto* part = object->Find(name)) part->SetActive(false);
  }
}
