#pragma once

#include "engine/widgets/Widget.h"

#include <memory>

namespace engine {

class Material;
class Texture;

// A picture of the interface, drawn with a material of its own when it has one. (The beginning of it.)
class TextureWidget final : public Widget {
 public:
  std::shared_ptr<engine::Texture> texture;
  std::shared_ptr<engine::Material> material;
};

}  // namespace engine
