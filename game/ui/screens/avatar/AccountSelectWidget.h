#pragma once

#include "game/data/AccountInfo.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

namespace engine {
class InputField;
}

// Lets the player choose between the account on this device and another one. To give up the account on this device, the
// player has to type a word.
class AccountSelectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Account Select Widget";

  enum class ViewTypes : std::int32_t { Select = 0, Confirm = 1 };

  void SetAccountData(const AccountInfo& external, bool baseExternal, Core::Action<> selectCurrent,
                      Core::Action<> selectExternal);

  void OnClickAccount(engine::SceneObject* entry);
  void OnSubmit();
  void OnClickOK();
  void OnClickCancel() { ShowSelectView(); }
  void OnClickClose() { ShowSelectView(); }
  void OnNavigateBack();

  void Start() override;
  void OnUpdateView() override { ShowSelectView(); }

  engine::Ref<engine::SceneObject> selectGrid, selectedView;
  engine::Ref<engine::InputField> inputCode;

 private:
  void ShowSelectView();
  void ShowConfirmView();
  void SwitchTo(ViewTypes view);
  void Choose(Core::Action<> chosen);

  AccountInfo externalAccountInfo;
  bool isBaseExternal = false;
  Core::Action<> onSelectCurrent, onSelectExternal;
  ViewTypes currentViewType = ViewTypes::Select;
  engine::Subscription age_;
};
