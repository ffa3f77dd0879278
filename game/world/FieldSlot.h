#pragma once

#include "engine/scene/Component.h"
#include "game/data/GridPos.h"

// A numbered place in the town where building sites, shellfish and treasure come. (The beginning of it.)
class FieldSlot final : public engine::Component {
 public:
  GridPos GetGridPos() const;
};
