#pragma once

#include "engine/platform/Log.h"
#include "game/interaction/UIStateBase.h"

#include <memory>

class Identity;
class OutdoorGridObjectController;

// The player has picked up something of the town, to move it. (The beginning of it.)
class UIStatePlaceOutdoorSelect : public UIStateBase {
 public:
  UIStatePlaceOutdoorSelect(Identity* /*targetIdentity*/, bool /*placeButton*/)
      : UIStateBase(UIState::PlaceOutdoorSelect) {}

  void Update() override { LeaveUnbuilt("UIStatePlaceOutdoorSelect"); }

  // What is held has another scene object now.
  void ChangeCompleteTarget(engine::SceneObject* /*target*/) {
    engine::Pending("UIStatePlaceOutdoorSelect.ChangeCompleteTarget");
  }

  std::weak_ptr<OutdoorGridObjectController> targetCtrl;
};
