#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace IndividualRankingMatch {

// The title of each of the match's screens, with the button that closes it.
class HeaderView final : public engine::Component {
 public:
  engine::Button* GetCloseButton() const { return closeButton.Get(); }

  engine::Ref<engine::Label> headerLabel;
  engine::Ref<engine::Button> closeButton;
};

}  // namespace IndividualRankingMatch
