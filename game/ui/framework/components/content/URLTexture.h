#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <string>
#include <string_view>

namespace engine {
class Texture;
class TextureWidget;
}  // namespace engine

// Shows a picture from the web, and a mark as long as it is not there. Of several requests only the last one counts.
class URLTexture final : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> waitShow;  // the mark
  engine::Ref<engine::TextureWidget> source;  // the one on the same object when none is given
  // The last request: its address, and what its owner calls it.
  std::string url, sid;

  // What is there already, or on its way, is not asked for again unless it is to be overridden.
  void Load(std::string_view address, std::string_view id, bool isCache, bool isOverride);
  void Load(std::shared_ptr<engine::Texture> texture);

 private:
  // False when there is nothing to show it in.
  bool FindSource();
  void Show(std::shared_ptr<engine::Texture> texture, bool isWaiting);

  int request = 0;  // the number of the last one
};
