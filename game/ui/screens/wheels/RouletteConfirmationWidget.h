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

// How much the player has of what a turn costs, and how much is left after it. Its template is UI/WheelParts/Cost.
class ExpenditureItemSlot final : public engine::Component {
 public:
  void Show(std::shared_ptr<engine::Texture> icon, std::int64_t current, std::int64_t after);
  void SetEnable(bool isShown) { object->SetActive(isShown); }

  engine::Ref<engine::Label> having, CostCurrent, CostConsumed;
  engine::Ref<engine::TextureWidget> Icon;
};

// Asks before a wheel of fortune is turned. It only warns those who have too little: the servers decide.
class RouletteConfirmationWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RouletteConfirmationWidget";
  // Gets the card bag, how many times it is drawn from, and whether ten turns are drawn as one.
  using SpinAction = std::function<void(std::int32_t cardID, std::int32_t count, bool isTenPullRate)>;

  void SetSpinInformation(const Roulette& roulette, std::int32_t spinCount, std::int64_t owned, SpinAction callback);
  // Seeds of the home town pay first, and those of the lands for the rest.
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
