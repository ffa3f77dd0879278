#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <string>

namespace engine {
class InputField;
class Label;
}  // namespace engine

// Lets the player write to the support: a question, or the request to delete the account. The player cannot close the
// screen while the message is being sent. It stays open if that fails.
class CustomerServiceWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "CustomerServiceWidget";

  enum class Form { Consult, Delete };
  static void Open(Form form);

  void ShowNormal();
  void ShowDelete();
  void OnChangeInput();
  void OnClickSend();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  engine::Ref<engine::SceneObject> normalNode, deleteNode;
  engine::Ref<engine::Label> userNameNode, walletAddressNode, idNode;
  engine::Ref<engine::InputField> inputNormal, inputDelete, inputContact;
  bool isConsult = true;

 private:
  engine::InputField& Input() const { return isConsult ? *inputNormal : *inputDelete; }
  void ShowForm();
  void ShowLength() const;
  std::string LetterText() const;
  void Wait(bool isWaiting);

  bool isSending_ = false;
};
