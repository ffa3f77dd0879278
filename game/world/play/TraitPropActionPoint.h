#pragma once

#include "engine/scene/Component.h"

// A piece of furniture or a prop that characters can sit, lie or play on. (The beginning of it.)
class TraitPropActionPoint : public engine::Component {
 public:
  virtual int GetOccupantCount() const { return 0; }
};
