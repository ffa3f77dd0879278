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

// How many pieces of something are to change hands, "3/12": more and fewer by a touch, or typed.
class AmountChooser final : public engine::Component {
 public:
  // Begins with one, if nothing was chosen of it before.
  void Choose(std::shared_ptr<StorageCellData> goods);
  void SetBtnType();

  void OnClickPlus();
  void OnClickMunus();
  void OnChageInput();
  void OnEndInput();  // and before it begins

  engine::Ref<engine::InputField> input;  // only the keyboard's end: what it says is written by the label
  engine::Ref<engine::Label> NumLable;
  engine::Ref<TButtonEnabler> plus, minus;
  engine::Ref<TButtonEnabler> select;  // carries it out
  bool isWaiting = false;              // for the answer: nothing can be carried out until then

 private:
  void Set(std::int64_t amount);
  void ShowAmount();

  std::shared_ptr<StorageCellData> goods_;
};
