#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/shared/MaterialList.h"

#include <cstdint>
#include <string_view>

enum class FACTORY_FUNCTION_TYPE : std::int32_t { None = 0, Skill = 1, Skin = 2 };

// Asks whether to buy a skill or a skin for a factory, and offers missing materials for crystals.
class FactoryFunctionConfirm final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Factory Function Confirm";

  // Call this before the pop-up is shown. `period` means that a running skill gets more time.
  void SetConfirmInfo(FACTORY_FUNCTION_TYPE type, std::int32_t refID, bool period);

  void OnClickOK();
  void OnClickCrystal();
  void OnClickCancel() { Hide(); }

  void Start() override;
  void OnSetupView() override;
  void OnUpdateView() override;

 private:
  void UpdateView();
  void UpdateMaterials();
  void UpdateButtons();
  void UpdateText();
  void SendBuyPacket() const;

  FACTORY_FUNCTION_TYPE confirmType = FACTORY_FUNCTION_TYPE::None;
  std::int32_t blueRefID = 0;
  bool isPeriod = false;
  MaterialList materials;
  std::int32_t needCoin = 0;
};
