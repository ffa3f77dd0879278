#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <string>

// A hint within a screen, with a button that leads to the thing it is about.
class TooltipShowMe final : public PopupBaseTooltip {
 public:
  void UpdateView(std::string desc, engine::SceneObject* target, Core::Action<> newOnClick);

  void OnClickShortCut();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }

  void OnUpdateView() override;

 private:
  std::string description;
  Core::Action<> onClick;
};
