#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string_view>

namespace engine {
class InputField;
class Label;
}  // namespace engine
class TWidgetTitle;

// Dialogs about the player's account: its code, a new look for the avatar, and loading another account.
class AccountWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Account Widget";
  enum class AccountWidgetState : std::int32_t {
    CreateDesc = 0,
    Create = 1,
    InputDesc = 2,
    Input = 3,
    Reset = 4,
    ResetConfirm = 5,
    Connect = 6,
    ConnectInput = 7
  };

  static void Open(AccountWidgetState step);

  void OnClickSubmit();
  void OnClickClose();
  void OnNavigateBack() { OnClickClose(); }
  // No account can be linked here at present. These buttons explain that, except the last, which closes the dialog.
  void OnClickGoogle() { ExplainAccounts(); }
  void OnClickGameCenter() { ExplainAccounts(); }
  void OnClickGameAppleId() { ExplainAccounts(); }
  void OnClickFacebook() { Hide(); }

  void Start() override;
  void OnUpdateView() override;
  void OnEndExpand() override;

  AccountWidgetState state = AccountWidgetState::CreateDesc;
  engine::Ref<TWidgetTitle> title;
  engine::Ref<engine::Label> uiDesc, uiInputDesc;
  engine::Ref<engine::InputField> uiInput;
  engine::Ref<engine::SceneObject> btnGoogle, btnApple, connectT;

 private:
  void ExplainAccounts() { DescribeConnecting("LoadAccount_NotHere"); }
  void DescribeConnecting(std::string_view stringID) const;
};
