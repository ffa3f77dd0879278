#pragma once

#include "game/ui/screens/actionmenu/ActionButtonBase.h"
#include "schema/design/Forward.h"

#include <cstdint>

enum class ActionButtonID : std::int32_t;

// Something that can be done with what was touched. One with an arrow is dragged onto the things that it is for.
class TargetActionButton final : public ActionButtonBase {
 public:
  void Update() override;

  // Without a design there is no icon.
  void UpdateView(std::shared_ptr<ITargetAction> newAction, std::shared_ptr<Kivra::Blueprint::TargetAction> design);
  void UpdateState();
  void UpdateNewSign(std::string_view /*actionID*/) { ShowPart("Dot", false); }
  // To plant a tree anew has a price.
  void UpdateMoney(ActionButtonID buttonID);
  // Only the picture is left.
  void SwitchToDragView();

  void OnClickButton();
  void OnTargetActionPress();
  void OnTargetActionRelease() {}

 private:
  void UpdateCoolTime();

  std::shared_ptr<Kivra::Blueprint::TargetAction> actionRef;
  bool hasClosedMenu_ = false;
};
