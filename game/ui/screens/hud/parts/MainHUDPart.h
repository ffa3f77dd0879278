#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

#include <string_view>

// One of the components among which the HUD is divided. They lie on objects that stay active while the regions come and
// go, and find what they draw by its path from the HUD's root.
class MainHUDPart : public engine::Component {
 protected:
  using SceneObject = engine::SceneObject;

  // Nothing when there is no such element.
  SceneObject* Element(std::string_view path) const;

 private:
  mutable engine::Ref<SceneObject> root_;
};
