#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/draws/AwardSlot.h"

#include <cstdint>
#include <string_view>

class PrizeDetails;
class UIReuseGrid;

// The prizes of a bag of cards beside the player's tickets for draws. Nothing leads here yet.
class RoulettePrizeListWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RoulettePrizeListWidget";

  void UpdateRes();
  void UpdateCachList();
  // By its place in the list.
  void UpdateSelect(int index);

  void OnClickBuy();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  std::int32_t cardId = 0;
  engine::Ref<UIReuseGrid> slotGrid;
  engine::Ref<PrizeDetails> details;

 private:
  AwardSlotData::List awards_;
};
