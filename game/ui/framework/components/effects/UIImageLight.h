#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/widgets/Widget.h"

#include <memory>

namespace engine {
class BasicSprite;
class Material;
}  // namespace engine

// Draws a coloured outline around a sprite. The outline can be blurred and can pulse. It consists of eight copies of
// the sprite's picture, each shifted in another direction.
class UIImageLight final : public engine::Component {
 public:
  engine::Vector2 ShadowDistance() const { return shadowDistance; }
  void SetShadowDistance(engine::Vector2 distance);
  bool IsBlur() const { return isBlur; }
  void SetIsBlur(bool blur);
  bool IsAnim() const { return isAnim; }
  void SetIsAnim(bool anim);
  // Strength of the blur, from 0 to 1.
  float BlurFactory() const { return blurFactory; }
  void SetBlurFactory(float factor);
  const engine::Color& EffectColor() const { return effectColor; }
  void SetEffectColor(const engine::Color& color);

  void OnEnable() override;
  void OnDisable() override;

  template <class Declaration>
  static void Declare(Declaration& type);

 private:
  void Redraw();
  // Gives the sprite the material for the blur, or its own material if there is no blur.
  void SwitchShader();
  void Pulse();
  void AddOutline(engine::Widget::Corners& corners) const;

  engine::Vector2 shadowDistance{1, 1};
  bool isBlur = false, isAnim = false;
  float blurFactory = 1;
  engine::Color effectColor;
  engine::Vector2 animDistance{0, 5};  // the outline's width pulses between x and y

  engine::Ref<engine::BasicSprite> widget;
  std::shared_ptr<engine::Material> preMaterial_;  // the sprite's own material
  std::shared_ptr<engine::Widget::FillHook> hook;
  int tween = 0;
};
