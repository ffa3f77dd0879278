#pragma once

#include "engine/reactive/Subscription.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/design/Forward.h"

#include <memory>
#include <string_view>

namespace engine {
class Button;
class Label;
}  // namespace engine
class WorshipStatueData;

// The screen of a statue at which the player can pray a few times a day, with a pause after each prayer.
class WorShipStatueWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "WorShipStatue Widget";

  // Opens the screen for the statue that was touched last. Call this after the servers have told how many prayers are
  // left.
  static void Open();
  void RefreshView();

  void OnClickWorshipBtn();
  void OnCLickShwoProbabbillty();
  void OnClickClose();

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> TimesTips;
  engine::Ref<engine::Button> WorShipBtn, ProbablyBtn;

 private:
  void ShowPrayersLeft(int left) const;
  void ShowButton(int left);

  std::shared_ptr<Kivra::Blueprint::ActivityBuilding> _cfActivityBuilding;
  std::shared_ptr<WorshipStatueData> _worshipStatueData;
  engine::Subscription countdown_;
};
