#pragma once

#include "engine/render/materials/Texture.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/wheels/Roulette.h"

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

namespace engine {
class Button;
class Label;
class TextureWidget;
}  // namespace engine

// Shows how much money for the wheel the player has, and how much would be left after the turn. Its template is
// UI/WheelParts/Cost.
class ExpenditureItemSlot final : public engine::Component {
 public:
  void Show(std::shared_ptr<engine::Texture> icon, std::int64_t current, std::int64_t after);
  void SetEnable(bool isShown) { object->SetActive(isShown); }

  engine::Ref<engine::Label> having, CostCurrent, CostConsumed;
  engine::Ref<engine::TextureWidget> Icon;
};

// Asks the player before a wheel of fortune turns. If the player has too little money, shows a warning instead of the
// button that turns the wheel.
class RouletteConfirmationWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RouletteConfirmationWidget";
  // Called with the number of the card bag, the number of draws, and whether ten turns are drawn as one.
  using SpinAction = std::function<void(std::int32_t cardID, std::int32_t count, bool isTenPullRate)>;

  void SetSpinInformation(const Roulette& roulette, std::int32_t spinCount, std::int64_t owned, SpinAction callback);
  // For the wheel that is paid with seeds. The seeds of the home land are used first, then those of other lands.
  void SetSpinInformation(const Roulette& roulette, std::int32_t spinCount, std::int64_t mainOwned,
                          std::int64_t subOwned, SpinAction callback);

  void OnClickSpinButton();
  void OnClickCloseButton() { Hide(); }
  void OnClickMoveCoinStore();

  void Start() override;

  engine::Ref<ExpenditureItemSlot> _singleCenterResourceSlot, _mainResourceSlot, _subResourceSlot;
  engine::Ref<engine::Label> _tips, _rouletteCostShortageWarning;
  engine::Ref<engine::SceneObject> _costEnoughObj, _costShortageCoinObj, _costShortageCropObj;

 private:
  void ShowShortage(std::string_view warningKey, const Roulette& roulette, std::int32_t spinCount, bool isShort);

  std::int32_t _rouletteId = 0, _spinCount = 0;
  bool _isTenPullRate = false;
  SpinAction _onClickSpinButtonCallback;
};
