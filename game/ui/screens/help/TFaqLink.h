#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

// The question mark of a screen, which opens the help about it. Hidden if there is no help.
class TFaqLink final : public engine::Component {
 public:
  std::int32_t faqGroupID = 0;

  void OnClick();

  void Start() override;

 private:
  bool HasHelp() const;
  void SetTouchable(bool touchable) const;
};
