#include "engine/render/Graphics.h"

#include "engine/platform/Log.h"

namespace engine::Graphics {

bool SupportsImageEffects() { return true; }

void Copy(const std::shared_ptr<RenderTexture>&, const std::shared_ptr<RenderTexture>&,
          const std::shared_ptr<Material>&) {
  Pending("Graphics.Copy");
}

}  // namespace engine::Graphics
