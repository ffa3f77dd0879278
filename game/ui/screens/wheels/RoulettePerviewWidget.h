#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {
class Label;
}
class PrizeList;

// Lists the possible prizes of a card bag with their odds. The bag belongs to a wheel or to a star powder.
class RoulettePerviewWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RoulettePerViewWidget";

  // Opens the list for this card bag. Closing the list calls `backToBaseView`. If that is empty, it leads back to the
  // wheels if the list was opened there, and otherwise to no screen.
  static void Open(std::int32_t cardId, const std::string& title, Core::Action<> backToBaseView = {});
  // Opens the list for the blue star powder. The servers tell its card bag.
  static void OpenBlueStarDust(Core::Action<> backToBaseView = {});

  void SetTitleText(const std::string& title);
  void OnClickBuy();
  void OnClickClose();

  void Start() override;
  void OnSetupView() override;

  std::int32_t cardId = 0;
  Core::Action<> BackToBaseView;
  engine::Ref<PrizeList> prizes;
  engine::Ref<engine::Label> _titleText;
};
