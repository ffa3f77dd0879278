#pragma once

#include "game/ui/framework/locators/DragView.h"
#include "game/ui/screens/actionmenu/ActionButtonBase.h"
#include "schema/design/Forward.h"

#include <cstdint>

enum class ActionButtonID : std::int32_t;

// The button of an action in the menu of a thing of the town. A button with an arrow is dragged onto other things.
class TargetActionButton final : public ActionButtonBase, public DragView {
 public:
  void Update() override;

  // `design` has the icon. With nullptr there is none.
  void UpdateView(std::shared_ptr<ITargetAction> newAction, std::shared_ptr<Kivra::Blueprint::TargetAction> design);
  void UpdateState();
  void UpdateNewSign(std::string_view /*actionID*/) { ShowPart("Dot", false); }
  // Shows the price if the action plants a tree anew.
  void UpdateMoney(ActionButtonID buttonID);
  // Hides the background and the arrow.
  void SwitchToDragView() override;

  void OnClickButton();
  void OnTargetActionPress();
  void OnTargetActionRelease() {}

 private:
  void UpdateCoolTime();

  std::shared_ptr<Kivra::Blueprint::TargetAction> actionRef;
  bool hasClosedMenu_ = false;
};
