#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

#include <vector>

namespace engine {
class Panel;
}

// What a panel shows of its content: a part of that size around a point.
struct TPanelSize {
  engine::Vector2 center, size;
};

// Lets a panel show more or less, by sizes that its template knows: the chat has less room in somebody else's town.
class TPanelSizeSelector final : public engine::Component {
 public:
  engine::Ref<engine::Panel> target;  // the one on the same object when none is given
  std::vector<TPanelSize> panelSizes;
  int selectedIndex = 0;

  void UpdatePanel(int index);

  void Start() override;

 private:
  void Apply(int index);
};
