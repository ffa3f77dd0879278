#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <vector>

namespace engine {
class Material;
class MeshFilter;
}  // namespace engine

// Draws the many small pieces below it as one mesh, with a part for each material. The pieces are switched off
// meanwhile, so whoever wants to change or touch one releases them first.
class MeshCombiner final : public engine::Component {
 public:
  using Materials = std::vector<std::shared_ptr<engine::Material>>;

  // Of the pieces that are switched on.
  void Combine();
  void Release();

  // The first that is the same material or a copy of it; -1 when there is none.
  static int Contains(const Materials& materials, const engine::Material& material);

  void Awake() override;

 private:
  std::vector<engine::Ref<engine::MeshFilter>> meshFilters;
};
