#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Ref.h"

#include <cstdint>

namespace engine {
class Button;
class Label;
class TextureWidget;
}  // namespace engine

// The button of a draw that is paid for by watching an advert.
struct AdvertDrawButton {
  engine::Ref<engine::Button> button;
  engine::Ref<engine::TextureWidget> texture;
  engine::Ref<engine::Label> label;

  // For that card bag. Gives the countdown to the next advert, if it has to cool down first.
  engine::Subscription Show(std::int32_t cardID) const;
};
