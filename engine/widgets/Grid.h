#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/widgets/Pivot.h"

#include <functional>
#include <vector>

namespace engine {

// Places the objects below it in cells of equal size, line by line. The grid does so when it starts. After adding or
// hiding a child, call Reposition().
class Grid : public Component {
 public:
  enum class Arrangement { Horizontal, Vertical };  // whether a line goes to the right or down
  enum class Sorting { None, Alphabetic, Custom };

  Arrangement arrangement = Arrangement::Horizontal;
  float cellWidth = 200, cellHeight = 200;
  int maxPerLine = 0;  // 0 puts all children in one line
  // The point of the grid that lies at the object's position. The grid is measured between the middles of its outer
  // cells, so with TopLeft the middle of the first cell lies there.
  Pivot pivot = Pivot::TopLeft;
  Sorting sorting = Sorting::None;
  std::function<bool(SceneObject*, SceneObject*)> comesBefore;  // the order for Sorting::Custom
  // Whether inactive children get no cell.
  bool hideInactive = true;
  // Whether children glide to their new places.
  bool animateSmoothly = false;

  Event onReposition;  // raised with the grid as the argument

  void Reposition();
  // Returns the children in the order of their cells.
  std::vector<SceneObject*> ChildList() const;
  // Returns nullptr if there are fewer children.
  SceneObject* GetChild(int index) const;

  void Start() override;
};

// Places the objects below it side by side in columns and rows, which are as wide and as high as their largest object.
class Table final : public Component {
 public:
  int columns = 0;               // 0 puts all children in one line
  Vector2 padding;               // space on each side of every child
  Pivot pivot = Pivot::TopLeft;  // the point of the table that lies at the object's position
  Pivot cellAlignment = Pivot::TopLeft;
  bool hideInactive = true;

  Event onReposition;  // raised with the table as the argument

  // Hidden widgets have no size, so a hidden table places its children when it is shown.
  void Reposition();

  void Start() override;
  void OnEnable() override;

 private:
  bool isDue_ = false;
};

}  // namespace engine
