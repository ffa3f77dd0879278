#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class TextureWidget;
}
class CharacterAppearenceData;

// A live picture of a master from head to foot. The player can turn the master by dragging.
class MasterLookView final : public engine::Component {
 public:
  void ShowAppearence();
  void HideAppearence();
  void OnDrag(engine::Vector2 step);

  void OnDestroy() override { HideAppearence(); }

  engine::Ref<engine::SceneObject> footReference;
  std::shared_ptr<CharacterAppearenceData> appearence;
  engine::Ref<engine::TextureWidget> uiTexture;
};
