#pragma once

#include "engine/scene/Asset.h"

namespace engine {

// A picture that materials and widgets show. (The beginning of it: the renderer adds the picture.)
class Texture : public Asset {
 public:
  Texture() = default;
  Texture(int width, int height) : Width(width), Height(height) {}

  int Width = 0, Height = 0;
};

// A picture that is drawn into: by a camera, or by copying another one through a material.
class RenderTexture final : public Texture {
 public:
  using Texture::Texture;
};

}  // namespace engine
