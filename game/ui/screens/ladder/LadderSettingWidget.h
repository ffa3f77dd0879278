#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>

class LadderGameData;
class TSpinner;

// Lets the host open a ladder game: sets the number of players, the fee, and who may join. The host can also buy
// further places on the ladder here.
class LadderSettingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LadderSettingWidget";

  static void Open();

  void ShowSlotExpansionPopup();

  void Start() override;
  void OnSetupView() override;
  void OnNavigateBack();

 private:
  void WatchSlotCount();
  void WatchFee();
  void WatchOptions();
  void ShowSlotButtons();
  void ShowFeeButtons();
  void EnableButton(std::string_view path, bool isEnabled);
  bool CanBuySlot() const;
  void OnClickOpen();
  void OnClickBuySlot();

  std::shared_ptr<LadderGameData> game;
  std::shared_ptr<Kivra::Blueprint::LadderGameFee> fee;
  engine::Ref<TSpinner> slotSpinner_, feeSpinner_;
};
