/*
 * Draws the object's renderers with a stencil material in the outline colour. While the component
 * is enabled it is subscribed to ElementOutline's render event, and Draw() adds its commands
 * whenever that event fires. ShowElement() looks up the colour and then enables or disables the
 * component, which starts or ends the outline.
 */
#include "game/world/effects/ElementStencil.h"

#include "engine/render/camera/Graphics.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"
#include "game/characters/camera/ElementOutline.h"
#include "game/core/config/GameSetting.h"
#include "game/world/effects/IgnoreElementOutline.h"

static const engine::Declares<ElementStencil> declaredElementStencil("ElementStencil", [](auto& type) {
  type.Field("OutlineColor", &ElementStencil::OutlineColor);
});
static const engine::Declares<ElementEffect> declaredElementEffect("ElementEffect");

// Each component has a material of its own, so a new colour does not change the outlines of other
// objects.
void ElementStencil::Awake() { stencilMaterial_ = std::make_shared<engine::Material>("Custom/Stencil"); }

void ElementStencil::OnEnable() {
  // Each enabling subscribes anew, so the old subscription must end on disabling, or the outline
  // would be drawn twice.
  ElementOutline::RenderEvent()
      .Subscribe([this](engine::DrawCommands* commands) { Draw(*commands); })
      .EndWhenDisabled(this);
  stencilMaterial_->Set("_OutlineColor", OutlineColor);
}

void ElementStencil::Draw(engine::DrawCommands& commands) const {
  for (auto* renderer : object->GetComponentsInChildren<engine::Renderer>()) {
    if (renderer->IsEnabled() && !renderer->GetComponent<IgnoreElementOutline>())
      commands.Draw(*renderer, stencilMaterial_);
  }
}

void ElementStencil::UpdateOutlineColor(const engine::Color& color) {
  if (!stencilMaterial_ || color == OutlineColor) return;
  OutlineColor = color;
  stencilMaterial_->Set("_OutlineColor", color);
}

void ElementStencil::ShowElement(std::int32_t element, bool isShown) {
  const auto& colors = GameSetting::Instance().ElementColor;
  // With five colours, elements 0 to 4 are known; -1 and 5 hide the outline and leave the colour
  // as it was.
  bool isKnown = element >= 0 && element < std::ssize(colors);
  if (isKnown) UpdateOutlineColor(colors[static_cast<std::size_t>(element)]);
  SetEnabled(isShown && isKnown);
}
