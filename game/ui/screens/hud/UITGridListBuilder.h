#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Ref.h"

#include <vector>

namespace engine {
class Grid;
class SceneObject;
}  // namespace engine

namespace land {

// Deals the icons of one grid out to two rows, a short one and a long one, so that they fit beside a notch.
class UITGridListBuilder {
 public:
  struct IconInfo {
    bool ActiveSelf() const;
    // As its last child.
    void SetParent(engine::SceneObject* parent) const;

    engine::Ref<engine::SceneObject> IconTransform;
    int SortIndex = 0;  // its place at the outset
  };

  // The rows are copies of the first grid, and lie in the last one.
  UITGridListBuilder(engine::Ref<engine::Grid> targetBaseUIGrid, const engine::Grid* initUIGrid,
                     engine::Ref<engine::Grid> tGridList);

  // In the next frame, once however often it is asked for.
  void Build();
  const std::vector<IconInfo>& IconTransformList() const { return iconTransformList; }

 private:
  void Deal();
  engine::Grid& Row(std::size_t index);

  engine::Ref<engine::Grid> targetBaseUIGrid, tGridList;
  std::vector<IconInfo> iconTransformList;
  std::vector<engine::Ref<engine::Grid>> uiGridList;
  engine::SubscriptionSet pendingBuild_;
};

}  // namespace land
