/*
 * Declares the fields and operations of a picture button and, in Start, looks for the texture
 * widget if `target` is not set. The three sprite names are declared as data and do not affect the
 * picture here.
 */
#include "game/ui/framework/components/buttons/TTextureButton.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/TextureWidget.h"

static const engine::Declares<TTextureButton> declaredTTextureButton("TTextureButton", [](auto& type) {
  type.Field("target", &TTextureButton::target);
  type.Field("normalSprite", &TTextureButton::normalSprite);
  type.Field("hoverSprite", &TTextureButton::hoverSprite);
  type.Field("pressedSprite", &TTextureButton::pressedSprite);
  type.Operation("OnHover", &TTextureButton::OnHover);
  type.Operation("OnPress", &TTextureButton::OnPress);
});

void TTextureButton::Start() {
  if (!target) target = GetComponentInChildren<engine::TextureWidget>();
}
