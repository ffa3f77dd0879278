#pragma once

#include "game/foundation/scene/GOAction.h"

namespace engine {
class Label;
class SpriteAnimation;
class TextureWidget;
}  // namespace engine

namespace WidgetExtensions {

// White for an amount that suffices, red for one that doesn't. Red gets a white outline, so that it can be read on any
// ground, and white has the label's own.
void SetFulfilled(engine::Label* label, bool isFulfilled);
// Draws the picture in grey, in part or altogether.
void SetGrayscaledShader(engine::TextureWidget* texture, float ratio);
void SetColoredShader(engine::TextureWidget* texture);
// Shows the animation, and hides it at its end; then comes the handler. Where it cannot run now, nothing more happens.
void PlayOnce(engine::SpriteAnimation* animation, GOAction<>::Pointer handler = nullptr);

}  // namespace WidgetExtensions
