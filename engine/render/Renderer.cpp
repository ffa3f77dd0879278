#include "engine/render/Renderer.h"

#include "engine/render/Material.h"
#include "engine/scene/Declare.h"

namespace engine {

static const Declares<MeshRenderer> mesh("MeshRenderer", [](auto& type) { MeshRenderer::DeclareShared(type); });
static const Declares<SkinnedMeshRenderer> skinnedMesh("SkinnedMeshRenderer",
                                                       [](auto& type) { SkinnedMeshRenderer::DeclareShared(type); });

std::shared_ptr<engine::Material> Renderer::Material() {
  if (material_ && !ownsMaterial_) SetMaterial(std::make_shared<engine::Material>(*material_));
  return material_;
}

void Renderer::SetMaterial(std::shared_ptr<engine::Material> material) {
  material_ = std::move(material);
  ownsMaterial_ = true;
}

void Renderer::SetSharedMaterial(std::shared_ptr<engine::Material> material) {
  material_ = std::move(material);
  ownsMaterial_ = false;
}

}  // namespace engine
