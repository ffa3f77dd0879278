#pragma once

#include "engine/scene/Component.h"

// The button on the main screen that opens the collection. A red dot says that something new is in it.
class CollectionBtn final : public engine::Component {
 public:
  void Start() override;
  void RefreshRedPoint();

  engine::Ref<engine::SceneObject> RedPointGo;
};
