#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/widgets/Pivot.h"

#include <functional>
#include <vector>

namespace engine {

// Puts the objects below it into cells of one size, line by line. It does so when it starts; afterwards whoever adds or
// hides a child calls Reposition.
class Grid : public Component {
 public:
  enum class Arrangement { Horizontal, Vertical };  // a line goes to the right, or down
  enum class Sorting { None, Alphabetic, Custom };

  Arrangement arrangement = Arrangement::Horizontal;
  float cellWidth = 200, cellHeight = 200;
  int maxPerLine = 0;  // 0 for one line only
  // The point of the whole grid that lies on its object.
  Pivot pivot = Pivot::TopLeft;
  Sorting sorting = Sorting::None;
  std::function<bool(SceneObject*, SceneObject*)> comesBefore;  // for Custom
  // Children that are not active get no cell.
  bool hideInactive = true;
  // They glide to their new places.
  bool animateSmoothly = false;

  Event onReposition;  // raised with the grid

  void Reposition();
  // In the order of the cells.
  std::vector<SceneObject*> ChildList() const;
  // Nothing when there are fewer.
  SceneObject* GetChild(int index) const;

  void Start() override;
};

// Puts the objects below it side by side, each as large as it is: rows and columns are as wide and as high as what is
// in them needs.
class Table final : public Component {
 public:
  int columns = 0;               // 0 for one line only
  Vector2 padding;               // around each of them
  Pivot pivot = Pivot::TopLeft;  // the point of the whole table that lies on its object
  Pivot cellAlignment = Pivot::TopLeft;
  bool hideInactive = true;

  Event onReposition;  // raised with the table

  void Reposition();

  void Start() override;
};

}  // namespace engine
