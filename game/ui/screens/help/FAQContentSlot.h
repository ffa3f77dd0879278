#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

#include <memory>

// A question with its answer, as high as both texts need.
class FAQContentSlot final : public engine::Component {
 public:
  void UpdateView(const std::shared_ptr<Kivra::Blueprint::FAQ>& question);
  void OnClickCoupon();
};
