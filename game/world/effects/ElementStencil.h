#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

#include <memory>

namespace engine {
class DrawCommands;
class Material;
}  // namespace engine

// Has the camera draw a line around its object, in the colour of the element that it stands on.
class ElementStencil final : public engine::Component {
 public:
  void UpdateOutlineColor(const engine::Color& color);

  void Awake() override;
  void OnEnable() override;

  engine::Color OutlineColor = engine::Color::Clear();

 private:
  void Draw(engine::DrawCommands& commands) const;

  std::shared_ptr<engine::Material> stencilMaterial_;
};

// Where an element's own effect would be.
class ElementEffect final : public engine::Component {
 public:
  void SetElement(int /*elementType*/, int /*element*/) {}
};
