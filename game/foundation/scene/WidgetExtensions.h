#pragma once

#include "game/foundation/scene/GOAction.h"

namespace engine {
class Label;
class SpriteAnimation;
class TextureWidget;
}  // namespace engine

namespace WidgetExtensions {

// Colours the label of an amount: white if the amount is sufficient, red if not. Red text gets a white outline to be
// readable on any background; white text has the label's own outline.
void SetFulfilled(engine::Label* label, bool isFulfilled);
// SetGrayscaledShader() draws the picture in grey; `ratio` tells how much, up to 1. SetColoredShader() draws it in
// colour again.
void SetGrayscaledShader(engine::TextureWidget* texture, float ratio);
void SetColoredShader(engine::TextureWidget* texture);
// Shows the animation, hides it when it has ended, and then calls the handler. If the animation is disabled or a parent
// is inactive, it does not play and the handler is never called.
void PlayOnce(engine::SpriteAnimation* animation, GOAction<>::Pointer handler = nullptr);

}  // namespace WidgetExtensions
