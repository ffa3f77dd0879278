#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <memory>
#include <string_view>

class TreasureBoxData;

// Offers to open a treasure box of the town: for free, after an advert or for crystals.
class TreasureBoxWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "TreasureBox Widget";

  static void Open(std::shared_ptr<TreasureBoxData> box);
  void SetTreasureBoxInfo(std::shared_ptr<TreasureBoxData> box) { treasureBoxdata = std::move(box); }

  void OnClickOk();
  void OnClickProbability();
  void OnClickCancel() { CloseView(); }

  void Start() override;
  void OnUpdateView() override;

 private:
  std::shared_ptr<TreasureBoxData> treasureBoxdata;
};
