#pragma once

#include "engine/scene/Component.h"

// The way to the collection, on the main screen. A red dot tells that something new is in it.
class CollectionBtn final : public engine::Component {
 public:
  void Start() override;
  void RefreshRedPoint();

  engine::Ref<engine::SceneObject> RedPointGo;
};
