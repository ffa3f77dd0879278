#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class TextureWidget;
}
class CharacterAppearenceData;

// A master from head to foot, alive, in a picture of a screen. A finger turns it.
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
