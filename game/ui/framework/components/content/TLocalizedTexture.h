#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <string>

namespace engine {
class TextureWidget;
}

// Loads the picture that the template names. There can be one for each language.
class TLocalizedTexture final : public engine::Component {
 public:
  enum class TextureSource : std::int32_t { Internal = 0, GUITex = 1, GUITexItem = 2, GUITexFullScreen = 3 };

  TextureSource source = TextureSource::Internal;
  int bundleNumber = 0;     // number of the archive
  std::string path;         // folder of the picture
  std::string textureName;  // with or without an extension
  bool useLocale = false;   // adds the player's language to the folder

  void ApplyTexture();

  void Awake() override;
  void OnEnable() override;

 private:
  engine::Ref<engine::TextureWidget> uiTexture;
};
