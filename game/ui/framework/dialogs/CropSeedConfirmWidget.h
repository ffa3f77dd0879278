#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <vector>

// Asks whether the player wants to use up their last seeds of some kinds.
class CropSeedConfirmWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Crop Seed Confirm Widget";

  void Awake() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnOkClick();
  void OnCancelClick();

  QuestionResult Result{};
  GOAction<>::Pointer okHandler, cancelHandler;
  std::vector<std::int32_t> items;

 private:
  void Answer(QuestionResult answer, GOAction<>::Pointer handler);
};
