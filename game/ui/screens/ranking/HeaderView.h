#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace IndividualRankingMatch {

// The title and the close button of the delivery contest's screens.
class HeaderView final : public engine::Component {
 public:
  engine::Button* GetCloseButton() const { return closeButton.Get(); }

  engine::Ref<engine::Label> headerLabel;
  engine::Ref<engine::Button> closeButton;
};

}  // namespace IndividualRankingMatch
