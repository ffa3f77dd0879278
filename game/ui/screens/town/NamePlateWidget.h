/*
 * Declares the popup for editing a name plate, with its input handlers and the plate's controller.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <memory>

class NamePlateController;
namespace engine {
class InputField;
}

// Lets the town's owner write on a name plate.
class NamePlateWidget final : public PopupBaseTooltip {
 public:
  static constexpr std::string_view kID = "NamePlate Widget";

  void OnInputChange();
  void OnClickOK();
  void OnClickClose() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::InputField> uiInput;
  // Set this before the view is updated, because OnUpdateView reads the plate through it.
  std::shared_ptr<NamePlateController> ctrl;

 private:
  void ShowCount();
};
