#include "engine/render/Material.h"

namespace engine {
namespace {

constexpr int kOpaqueQueue = 2000, kTransparentQueue = 3000;

}  // namespace

// The beginning of both: the renderer, when it comes, asks its shaders.
bool Material::IsSupported() const { return !shader_.empty(); }

int Material::RenderQueue() const {
  if (HasOwnRenderQueue()) return queue_;
  bool isTransparent =
      shader_.find("Transparent") != std::string::npos || shader_.find("Particles") != std::string::npos;
  return isTransparent ? kTransparentQueue : kOpaqueQueue;
}

}  // namespace engine
