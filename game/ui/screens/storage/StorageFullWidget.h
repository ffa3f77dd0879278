#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

// Tells that a storage is full, and what can be done about it. (The beginning of it.)
class StorageFullWidget final : public PopupBaseType1 {
 public:
  void Start() override { SetupViewTransform(object->Find("Child")); }

  Kivra::Blueprint::StuffType storageType{};
};
