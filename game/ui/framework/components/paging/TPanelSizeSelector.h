#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Panel;
}

// The part of its content that a panel shows.
struct TPanelSize {
  engine::Vector2 center, size;
};

// Gives a panel one of several sizes, which are set in the template. The chat, for example, has less room in another
// player's town.
class TPanelSizeSelector final : public engine::Component {
 public:
  engine::Ref<engine::Panel> target;  // nullptr: the panel on the same object
  std::vector<TPanelSize> panelSizes;
  int selectedIndex = 0;

  void UpdatePanel(int index);

  void Start() override;

 private:
  void Apply(int index);
};
