#pragma once

#include "engine/math/Color.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <memory>

namespace engine {
class DrawCommands;
class Material;
}  // namespace engine

// Draws an outline around its object, for example in the colour of an element.
class ElementStencil final : public engine::Component {
 public:
  void UpdateOutlineColor(const engine::Color& color);
  // Shows the outline in the element's colour, or hides it. An element without a colour has no outline.
  void ShowElement(std::int32_t element, bool isShown);

  void Awake() override;
  void OnEnable() override;

  engine::Color OutlineColor = engine::Color::Clear();

 private:
  void Draw(engine::DrawCommands& commands) const;

  std::shared_ptr<engine::Material> stencilMaterial_;
};

// A component for an element's own effect. It shows nothing.
class ElementEffect final : public engine::Component {
 public:
  void SetElement(int /*elementType*/, int /*element*/) {}
};
