#pragma once

#include "engine/math/Color.h"

namespace engine {

// A component that can be more or less opaque, such as a panel or a widget. An interface, so that tweens and animations
// can find such a component on any object.
class Fadable {
 public:
  virtual ~Fadable() = default;
  virtual float Alpha() const = 0;
  virtual void SetAlpha(float alpha) = 0;
};

// A component that has a colour as well.
class Tinted : public Fadable {
 public:
  virtual const engine::Color& Color() const = 0;
  virtual void SetColor(const engine::Color& color) = 0;
  float Alpha() const override { return Color().a; }
  void SetAlpha(float alpha) override { SetColor(Color().WithAlpha(alpha)); }
};

}  // namespace engine
