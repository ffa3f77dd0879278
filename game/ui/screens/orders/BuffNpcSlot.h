#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// Shows by how much one of the townsfolk raises the coins or the experience for orders.
class BuffNpcSlot final : public engine::Component {
 public:
  void UpdateView(const Kivra::Blueprint::Dweller& dwellerRef);
};
