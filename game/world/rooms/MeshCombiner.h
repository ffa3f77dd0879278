#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <vector>

namespace engine {
class Material;
class MeshFilter;
}  // namespace engine

// Draws the many small pieces below its object as one mesh, with one part for each material. The pieces are switched
// off meanwhile, so call Release() before you change or touch one of them.
class MeshCombiner final : public engine::Component {
 public:
  using Materials = std::vector<std::shared_ptr<engine::Material>>;

  // Combines the pieces that are switched on.
  void Combine();
  void Release();

  // Returns the index of the first material with the same name, or -1 if there is none. Copies have the same name.
  static int Contains(const Materials& materials, const engine::Material& material);

  void Awake() override;

 private:
  std::vector<engine::Ref<engine::MeshFilter>> meshFilters;
};
