#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

// A question with its answer. It is as high as the two need.
class FAQContentSlot final : public engine::Component {
 public:
  void UpdateView(const std::shared_ptr<Kivra::Blueprint::FAQ>& question);
  void OnClickCoupon();
};
