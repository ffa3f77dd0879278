#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace engine {
class InputField;
class Label;
}  // namespace engine
class TButtonEnabler;
struct StorageCellData;

// Lets the player choose how many items to give or to take, with two buttons or by typing. The amount is shown as
// "3/12".
class AmountChooser final : public engine::Component {
 public:
  // Begins with the amount that was chosen before, or with 1.
  void Choose(std::shared_ptr<StorageCellData> goods);
  void SetBtnType();

  void OnClickPlus();
  void OnClickMunus();
  void OnChageInput();
  void OnEndInput();  // also called when the input begins

  engine::Ref<engine::InputField> input;  // only takes the typed number; NumLable shows it
  engine::Ref<engine::Label> NumLable;
  engine::Ref<TButtonEnabler> plus, minus;
  engine::Ref<TButtonEnabler> select;  // button that gives or takes the items
  bool isWaiting = false;              // whether an answer is awaited; `select` is disabled until then

 private:
  void Set(std::int64_t amount);
  void ShowAmount();

  std::shared_ptr<StorageCellData> goods_;
};
