/*
 * Adds the outline through a hook that edits the sprite's corners whenever they are filled. The
 * hook exists only while the component is enabled on a sprite inside a panel, and the other
 * methods use it as the sign that they may touch the sprite. The setters therefore store their
 * value at any time, but redraw only while the hook is there. Enabling applies the stored blur and
 * pulse.
 */
#include "game/ui/framework/components/effects/UIImageLight.h"

#include "engine/render/materials/Material.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/BasicSprite.h"
#include "engine/widgets/Panel.h"

#include <utility>

using engine::Vector2;
using Corners = engine::Widget::Corners;

namespace {

constexpr float kPulse = 0.8f;  // seconds from the smallest width to the largest

// Directions in which the copies are shifted, as multiples of shadowDistance.
constexpr Vector2 kCopies[] = {{1, -1}, {-1, 1}, {-1, -1}, {-1, 0}, {0, -1}, {1, 0}, {0, 1}, {1, 1}};

const std::shared_ptr<engine::Material>& LightMaterial() {
  // One material serves all blurred outlines. It is created at the first use and never destroyed,
  // so it stays valid while the program shuts down.
  static const auto& light = *new auto(std::make_shared<engine::Material>("Unlit/Transparent Colored Light"));
  return light;
}

}  // namespace

// A member of the class, because the fields are private and the lambda below could not name them
// itself.
template <class Declaration>
void UIImageLight::Declare(Declaration& type) {
  type.Field("shadowDistance", &UIImageLight::shadowDistance);
  type.Field("isBlur", &UIImageLight::isBlur);
  type.Field("isAnim", &UIImageLight::isAnim);
  type.Field("blurFactory", &UIImageLight::blurFactory);
  type.Field("effectColor", &UIImageLight::effectColor);
  type.Field("animDistance", &UIImageLight::animDistance);
}
static const engine::Declares<UIImageLight> declaredUIImageLight("UIImageLight",
                                                                 [](auto& type) { UIImageLight::Declare(type); });

void UIImageLight::OnEnable() {
  widget = GetComponent<engine::BasicSprite>();
  if (!widget || !engine::Panel::Of(*object)) return SetEnabled(false);
  // Has to be read before SwitchShader, which may replace the material; OnDisable puts this one
  // back.
  preMaterial_ = widget->material;
  hook = widget->AddFillHook([this](Corners& corners) { AddOutline(corners); });
  SwitchShader();
  Pulse();
}

void UIImageLight::OnDisable() {
  engine::Tweens::Cancel(std::exchange(tween, 0));
  if (!hook || !widget) return;
  widget->RemoveFillHook(std::exchange(hook, nullptr));
  widget->material = preMaterial_;
  widget->Redraw();
}

void UIImageLight::Redraw() {
  if (hook && widget) widget->Redraw();
}

void UIImageLight::SetShadowDistance(Vector2 distance) {
  shadowDistance = distance;
  Redraw();
}

void UIImageLight::SetBlurFactory(float factor) {
  blurFactory = engine::Clamp01(factor);
  Redraw();
}

void UIImageLight::SetEffectColor(const engine::Color& color) {
  effectColor = color;
  Redraw();
}

void UIImageLight::SetIsBlur(bool blur) {
  isBlur = blur;
  SwitchShader();
}

void UIImageLight::SetIsAnim(bool anim) {
  isAnim = anim;
  Pulse();
}

void UIImageLight::SwitchShader() {
  if (!hook || !widget) return;
  widget->material = isBlur ? LightMaterial() : preMaterial_;
  Redraw();
}

void UIImageLight::Pulse() {
  // Ends the running pulse first, so that two never change the width at once.
  engine::Tweens::Cancel(std::exchange(tween, 0));
  if (!isAnim || !hook) return;
  // Each step overwrites shadowDistance, so a distance set by a caller does not last while the
  // outline pulses.
  auto step = [this](float distance) { SetShadowDistance({distance, distance}); };
  tween = engine::Tweens::Value(object, animDistance.x, animDistance.y, kPulse, step).PingPong().Id();
}

// Inserts the outline before the sprite's own corners, so that it is drawn behind the sprite.
void UIImageLight::AddOutline(Corners& corners) const {
  // Collected separately, because inserting into the list while reading it would break the loop. A
  // sprite with 4 corners gets 32 more.
  Corners outline;
  outline.reserve(corners.size() * std::size(kCopies));
  for (Vector2 copy : kCopies) {
    for (engine::InterfaceVertex corner : corners) {
      corner.position += engine::Vector3(copy * shadowDistance);
      // The top byte is the corner's alpha, so the outline fades with the sprite: 128 gives about
      // 0.5, and an effect alpha of 0.8 then becomes 0.4.
      float alpha = static_cast<float>(corner.color >> 24) / 255;
      corner.color = engine::PackColor(effectColor.WithAlpha(effectColor.a * alpha));
      corner.effect = {1, blurFactory};
      outline.push_back(corner);
    }
  }
  corners.insert(corners.begin(), outline.begin(), outline.end());
}
