#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <string>

namespace engine {
class TextureWidget;
}

// Shows a picture that the template only names, perhaps one for each language.
class TLocalizedTexture final : public engine::Component {
 public:
  enum class TextureSource : std::int32_t { Internal = 0, GUITex = 1, GUITexItem = 2, GUITexFullScreen = 3 };

  TextureSource source = TextureSource::Internal;
  int bundleNumber = 0;     // of the archive
  std::string path;         // the picture's folder
  std::string textureName;  // with or without an extension
  bool useLocale = false;   // from the folder of the player's language

  void ApplyTexture();

  void Awake() override;
  void OnEnable() override;

 private:
  engine::Ref<engine::TextureWidget> uiTexture;
};
