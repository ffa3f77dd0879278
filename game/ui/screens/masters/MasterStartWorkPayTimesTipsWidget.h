#pragma once

#include "game/foundation/scene/GOAction.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string_view>

namespace engine {
class InputField;
}

// Asks how many times a master who works at trees may pay to skip the waiting time.
class MasterStartWorkPayTimesTipsWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Master/MasterStartWorkPayTimesTipsWidget";

  void SetCallBack(GOAction<int>::Pointer action) { callback = std::move(action); }
  void OnInputChanged();
  void OnInputSubmit();
  void OnClickConfirm();
  void OnClickCancel() { Hide(); }

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  engine::Ref<engine::InputField> countInput;
  GOAction<int>::Pointer callback;

 private:
  bool wasTyping_ = false;
};
