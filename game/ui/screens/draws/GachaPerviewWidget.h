#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/draws/AwardSlot.h"

#include <cstdint>
#include <string_view>

class PrizeDetails;
class UIReuseGrid;

// What can be drawn from a card bag, how likely that is, and more about the prize that is chosen.
class GachaPerviewWidget final : public PopupBaseType1, public IAwardPreviewer {
 public:
  static constexpr std::string_view kID = "Gacha/GachaPerviewWidget";

  // Unless the player is busy with something else.
  static void Open(std::int32_t cardId);

  void UpdateView();
  void UpdateRes();
  void UpdateCachList();
  float GetDivisionPercent() const override { return _divisionPercent; }
  void UpdateSelect(AwardSlot& slot) override;

  void OnClickBuy();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  std::int32_t cardId = 0;
  engine::Ref<UIReuseGrid> slotGrid;
  engine::Ref<PrizeDetails> details;

 private:
  float _divisionPercent = 10000;
};
