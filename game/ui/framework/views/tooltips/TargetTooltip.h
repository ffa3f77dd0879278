#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <string>
#include <string_view>

// A tooltip for a part of the interface that the player touches. It closes when that part is hidden or moves away.
class TargetTooltip : public PopupBaseTooltip {
 public:
  // Overrides of OnEndShrink() have to call it.
  void OnUpdateState() override;
  void OnEndShrink() override { target = nullptr; }

 protected:
  // Opens the tooltip for `newTarget`. The tooltip's view is its child "Child".
  void Open(engine::SceneObject* newTarget);
  // Places the tooltip beside the target, where one of this size fits on the screen.
  void PlaceBesideTarget(int width, int height);
  // Sets the text of the label at `path` in the view.
  void Write(std::string_view path, const std::string& text) const;

  engine::Ref<engine::SceneObject> target;

 private:
  engine::Vector3 FindTargetPos() const;
  engine::Vector3 targetPos;  // on the screen, when the tooltip was opened
};
