#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Texture;
class TextureWidget;
}  // namespace engine

// Shows a picture from the web, and a waiting mark until it has arrived. Answers to earlier requests are ignored.
class URLTexture final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> waitShow;  // the waiting mark
  engine::Ref<engine::TextureWidget> source;  // nullptr: the texture widget on the same object
  // Address of the last request, and the id that the caller gave it.
  std::string url, sid;

  // Does nothing if this address was the last one requested, unless `isOverride` is true.
  void Load(std::string_view address, std::string_view id, bool isCache, bool isOverride);
  void Load(std::shared_ptr<engine::Texture> texture);

 private:
  // Returns false if there is no texture widget.
  bool FindSource();
  void Show(std::shared_ptr<engine::Texture> texture, bool isWaiting);

  int request = 0;  // number of the last request
};
