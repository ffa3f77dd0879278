#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace engine {

class Material;

// What makes a scene object visible; there is one on an object at most. Without a material it draws nothing.
class Renderer : public Component {
 public:
  // The renderer's own material: at first use it gets a copy of what it shared until then.
  std::shared_ptr<engine::Material> Material();
  void SetMaterial(std::shared_ptr<engine::Material> material);
  // The material as it is, which others may draw with, too.
  const std::shared_ptr<engine::Material>& SharedMaterial() const { return material_; }
  void SetSharedMaterial(std::shared_ptr<engine::Material> material);

  int SortingOrder = 0;  // among what shares a queue; lower is drawn first

 protected:
  template <class Type>
  static void DeclareShared(Type& type) {
    type.Field("material", &Renderer::material_);
    type.Field("sortingOrder", &Renderer::SortingOrder);
  }

 private:
  std::shared_ptr<engine::Material> material_;
  bool ownsMaterial_ = false;
};

// Draws a mesh where its object stands.
class MeshRenderer final : public Renderer {
 public:
  using Renderer::DeclareShared;
};

// Draws a mesh that follows bones.
class SkinnedMeshRenderer final : public Renderer {
 public:
  using Renderer::DeclareShared;
};

}  // namespace engine
