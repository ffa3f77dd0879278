#pragma once

#include <memory>

namespace engine {

class Material;
class RenderTexture;

// Copies whole pictures, for effects on what a camera has drawn. (The beginning of it: the renderer does the copying.)
namespace Graphics {

bool SupportsImageEffects();
// Through the material's first pass, when there is one. Nothing as destination is the screen.
void Copy(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& destination,
          const std::shared_ptr<Material>& material = nullptr);

}  // namespace Graphics

// A component on a camera that changes what the camera has drawn.
class ImageEffect {
 public:
  virtual ~ImageEffect() = default;
  // Must fill the destination.
  virtual void OnRenderImage(const std::shared_ptr<RenderTexture>& source,
                             const std::shared_ptr<RenderTexture>& destination) = 0;
};

}  // namespace engine
