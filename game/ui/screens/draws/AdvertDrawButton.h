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

  // Shows the state of the card bag's advert. Returns the countdown until the next advert can be watched, if there is
  // one.
  engine::Subscription Show(std::int32_t cardID) const;
};
