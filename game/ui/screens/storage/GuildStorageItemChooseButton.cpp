#include "game/ui/screens/storage/GuildStorageItemChooseButton.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Sprite.h"

static const engine::Declares<GuildStorageItemChooseButton> declaredGuildStorageItemChooseButton(
    "GuildStorageItemChooseButton");

void GuildStorageItemChooseButton::SwitchToDragView() {
  if (auto* frame = GetComponent<engine::Sprite>()) engine::SceneObject::Destroy(frame);
  for (auto* name : {"On", "Arrow"}) {
    if (auto* part = object->Find(name)) part->SetActive(false);
  }
}
