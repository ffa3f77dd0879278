#pragma once

#include "game/ui/framework/WidgetSideTab.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/wheels/Roulette.h"

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

namespace Kivra {
class GachaNewPickAck;
}
namespace engine {
class Button;
}
class RainbowLights;
class RouletteBoardItemPlacer;
class RouletteModeByItem;

// The wheels of fortune, with a tab for each. For each turn, the player confirms the price, the servers draw the
// prizes, the wheel stops at them, and RouletteResultWidget shows them.
class RouletteWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Roulette/RouletteWidget";
  enum TabNumberByRouletteType { CoinRoulette, CropRoulette, SeedRoulette, StarPowderRoulette };

  // Opens the wheels. If `spinCount` is not 0, the player is asked at once to confirm so many turns.
  static void Open(int spinCount = 0);
  // Opens the store's page with coins for the wheel. Does nothing if the store is open already.
  static void OpenCoinStore();

  void ChangeActive(int tab);
  void UpdateRoulette();
  void UpdateRouletteList();
  void UpdateHavingCoin();
  void UpdateHavingStar();
  void UpdateHavingSeed();
  void UpdateHavingStarPowder();
  int GetRouletteRemainCount(int tab, bool isOneTime);
  // Returns the panel of the shown wheel, or nullptr if that wheel is not on offer.
  RouletteModeByItem* GetActiveRouletteModeByItem() const;

  void OnClickSpinButton(int spinCount);
  void SendGachaPick(std::int32_t cardID, std::int32_t spinCount, bool isTenPullRate);
  std::vector<int> ConvertRoulettePrizeId(const std::vector<std::int32_t>& contents) const;
  void OnClickPerView(std::int32_t cardID);
  void OnClickCloseButton();

  void Awake() override;
  void Start() override;
  void OnSetupView() override;
  void OnEndExpand() override;

  engine::Ref<RainbowLights> _rouletteViewController;
  engine::Ref<RouletteBoardItemPlacer> _boardItemPlacer;
  engine::Ref<engine::Button> _closeButton, _skipButton, _coinAddButton;
  engine::Ref<engine::SceneObject> tabs;                // one below the other; each has a look "On" and a look "Off"
  std::vector<engine::Ref<RouletteModeByItem>> _modes;  // by tab
  engine::Ref<engine::SceneObject> emptyMark;           // shown if the tab's wheel is not on offer
  std::vector<engine::Ref<engine::SceneObject>> _activeDuringRouletteObj, _inactiveDuringRouletteObj;

 private:
  const Roulette& ActiveRoulette() const { return _rouletteList[static_cast<std::size_t>(_activeIndex)]; }
  RouletteModeByItem* ModeAt(int tab) const { return _modes[static_cast<std::size_t>(tab)].Get(); }
  void SwitchActiveRoulette(bool isSpinning);
  void Spin(RouletteWinnings winnings);

  WidgetSideTabController _tabsController;
  std::vector<Roulette> _rouletteList;  // by tab
  int _activeIndex = 0;
  int segments_ = 0;
  int spinCountToAsk_ = 0;
  bool isSpinning_ = false;
};
