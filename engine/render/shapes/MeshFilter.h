#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace engine {

class Mesh;

// Holds the shape that the mesh renderer of the same object draws.
class MeshFilter final : public Component {
 public:
  std::shared_ptr<engine::Mesh> mesh;
};

}  // namespace engine
