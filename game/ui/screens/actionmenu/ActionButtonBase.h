#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <string_view>

class ITargetAction;

// A button beside a thing of the town that stands for an action. It is tapped, or a copy of it is dragged.
class ActionButtonBase : public engine::Component {
 public:
  std::shared_ptr<ITargetAction> action;

 protected:
  static constexpr const char* kBrightFrame = "Frame_FactorySlots_4";
  static constexpr const char* kDimFrame = "Frame_FactorySlots_3";

  // A part that the button does not have is left out.
  void ShowPart(std::string_view path, bool isShown) const;
  void SetFrame(const char* normalSprite) const;
  void EnableButton(bool isEnabled) const;
  // With the level that is missing, when that is why the action cannot be taken. Whether it is.
  bool ShowLock() const;
  // Only an action that can be dragged lets its button be. Whether it can.
  bool AllowDrag() const;
  // Has the action run, unless the player's character is busy.
  void SendClick() const;

  bool dragView = false;  // this is the copy under the finger
};
