#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/scene/Ref.h"

#include <vector>

namespace engine {
class Grid;
class SceneObject;
}  // namespace engine

namespace land {

// Distributes the icons of a grid to two rows, a short one and a long one, so that they fit beside a notch.
class UITGridListBuilder {
 public:
  struct IconInfo {
    bool ActiveSelf() const;
    // Makes the icon the last child of `parent`.
    void SetParent(engine::SceneObject* parent) const;

    engine::Ref<engine::SceneObject> IconTransform;
    int SortIndex = 0;  // original place of the icon
  };

  // The rows are copies of `targetBaseUIGrid` and lie in `tGridList`. `initUIGrid` has the icons.
  UITGridListBuilder(engine::Ref<engine::Grid> targetBaseUIGrid, const engine::Grid* initUIGrid,
                     engine::Ref<engine::Grid> tGridList);

  // Distributes the icons in the next frame, only once for any number of calls.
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
