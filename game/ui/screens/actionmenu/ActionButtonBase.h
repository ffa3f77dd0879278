#pragma once

#include "engine/scene/Component.h"

#include <memory>
#include <string_view>

class ITargetAction;

// A button for an action with a thing of the town. The player taps the button, or drags a copy of it.
class ActionButtonBase : public engine::Component {
 public:
  std::shared_ptr<ITargetAction> action;

 protected:
  static constexpr const char* kBrightFrame = "Frame_FactorySlots_4";
  static constexpr const char* kDimFrame = "Frame_FactorySlots_3";

  // Shows or hides a part of the button, if the button has it.
  void ShowPart(std::string_view path, bool isShown) const;
  void SetFrame(const char* normalSprite) const;
  void EnableButton(bool isEnabled) const;
  // Returns whether the player's level is too low for the action. If so, the button shows the level that is needed.
  bool ShowLock() const;
  // Makes the button draggable if its action is. Returns whether it is.
  bool AllowDrag() const;
  // Runs the action, unless the player's character is busy.
  void SendClick() const;

  bool dragView = false;  // whether this is the copy under the finger
};
