#include "game/ui/screens/storage/StorageItemChooseButton.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Sprite.h"

static const engine::Declares<StorageItemChooseButton> declaredStorageItemChooseButton("StorageItemChooseButton");

void StorageItemChooseButton::SwitchToDragView() {
  if (auto* frame = GetComponent<engine::Sprite>()) engine::SceneObject::Destroy(frame);
  for (auto* name : {"On", "Arrow"}) {
    if (auto* part = object->Find(name)) part->SetActive(false);
  }
}
