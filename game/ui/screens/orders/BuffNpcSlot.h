#pragma once

#include "engine/scene/Component.h"
#include "schema/design/Forward.h"

// Shows by how much a dweller raises the coins or the experience that orders bring.
class BuffNpcSlot final : public engine::Component {
 public:
  void UpdateView(const Kivra::Blueprint::Dweller& dwellerRef);
};
