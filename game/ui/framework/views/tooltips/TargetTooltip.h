#pragma once

#include "engine/math/Vector.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <string>
#include <string_view>

// A tooltip for something of the interface that the player touches. It goes when that thing goes or moves away.
class TargetTooltip : public PopupBaseTooltip {
 public:
  // Those who override these call them, too.
  void OnUpdateState() override;
  void OnEndShrink() override { target = nullptr; }

 protected:
  // Shows it anew, for that object. Its view is "Child".
  void Open(engine::SceneObject* newTarget);
  // Beside its target, as a tooltip of that size has room there.
  void PlaceBesideTarget(int width, int height);
  // Writes into a label of the view.
  void Write(std::string_view path, const std::string& text) const;

  engine::Ref<engine::SceneObject> target;

 private:
  engine::Vector3 FindTargetPos() const;
  engine::Vector3 targetPos;  // on the screen, when it was opened
};
