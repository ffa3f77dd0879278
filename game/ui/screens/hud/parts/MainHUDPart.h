#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

#include <string_view>

// Base of the components that make up the HUD. They are on objects that stay active while the regions slide in and out,
// and find what they draw by its path from the HUD's root.
class MainHUDPart : public engine::Component {
 protected:
  using SceneObject = engine::SceneObject;

  // Returns nullptr if there is no such element.
  SceneObject* Element(std::string_view path) const;

 private:
  mutable engine::Ref<SceneObject> root_;
};
