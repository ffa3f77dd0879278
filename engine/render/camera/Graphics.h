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

// Copies whole pictures, for effects on what a camera has drawn.
namespace Graphics {

bool SupportsImageEffects();
// A picture to work with, which serves again once nobody holds it. Anything may be in it.
std::shared_ptr<RenderTexture> Temporary(int width, int height);
// Through the material, when there is one: its shader finds the source as "_MainTex". Nothing as destination is the
// screen.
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

// Draws chosen renderers with another material into a picture, as the camera that is drawing just now sees them: the
// shapes that an outline follows.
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
