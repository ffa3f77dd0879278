#pragma once

#include "game/world/decorations/FieldDecoObject.h"

#include <string>

// A sign with the words of the town's owner on it.
class NamePlateObject final : public FieldDecoObject {
 public:
  // Now, or as soon as the model has come.
  void SetDescText(std::string text);

  std::string descText;

 private:
  void OnSetupModel() override { SetDescText(descText); }
  void OnFreeModel() override;

  float shortTextSize_ = 0;  // as the model has it; 0 until it is known
};
