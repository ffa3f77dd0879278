#pragma once

#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>

class QuestData;

// What a quest asks for, and how far the player is. (The beginning of it.)
class QuestInfoWidget final : public PopupBaseType1 {
 public:
  void Start() override { SetupViewTransform(object->Find("Child")); }

  std::shared_ptr<QuestData> data;
};
