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

// What can be drawn from a bag of cards, and how likely: a wheel's, or that of a powder that makes stars.
class RoulettePerviewWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RoulettePerViewWidget";

  // Closing it leads back to the wheel, if that was open, or does what is given.
  static void Open(std::int32_t cardId, const std::string& title, Core::Action<> backToBaseView = {});
  // That of the blue powder, which the servers choose.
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
