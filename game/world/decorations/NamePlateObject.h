#pragma once

#include "game/world/decorations/FieldDecoObject.h"

#include <string>

// A sign with a text that the town's owner has written.
class NamePlateObject final : public FieldDecoObject {
 public:
  // Shows the text, as soon as the model is loaded.
  void SetDescText(std::string text);

  std::string descText;

 private:
  void OnSetupModel() override { SetDescText(descText); }
  void OnFreeModel() override;

  float shortTextSize_ = 0;  // size of the model's letters; 0 until it is known
};
