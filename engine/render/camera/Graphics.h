#pragma once

#include "engine/math/Color.h"

#include <functional>
#include <memory>
#include <vector>

namespace engine {

class Camera;
class Material;
class Renderer;
class RenderTexture;

// Copies whole pictures, for effects on a camera's picture.
namespace Graphics {

bool SupportsImageEffects();
// Returns a picture for temporary use; it is reused when nobody holds it any more. Its first content is undefined.
std::shared_ptr<RenderTexture> Temporary(int width, int height);
// Copies `source` to `destination`. If that is nullptr, copies to the picture of the camera whose ImageEffect is
// running, else to the screen. The shader of `material`, if any, processes the picture.
void Copy(const std::shared_ptr<RenderTexture>& source, const std::shared_ptr<RenderTexture>& destination,
          const std::shared_ptr<Material>& material = nullptr);

}  // namespace Graphics

// Base class for components on a camera that change the picture that the camera has drawn.
class ImageEffect {
 public:
  virtual ~ImageEffect() = default;
  // Called after the camera has drawn `source`. Must fill `destination`; nullptr is the camera's own picture, as for
  // Graphics::Copy.
  virtual void OnRenderImage(const std::shared_ptr<RenderTexture>& source,
                             const std::shared_ptr<RenderTexture>& destination) = 0;
};

// Draws chosen renderers into a picture, each in the colour of a material, for example to outline them. Run draws them
// as the camera whose ImageEffect is running sees them.
class DrawCommands {
 public:
  void Clear() { steps_.clear(); }
  void SetTarget(std::shared_ptr<RenderTexture> target);
  void ClearTarget(const Color& color);
  void Draw(Renderer& renderer, std::shared_ptr<Material> material);
  void Run();

 private:
  std::vector<std::function<void()>> steps_;
  std::shared_ptr<RenderTexture> target_;
};

}  // namespace engine
