#pragma once

#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include <array>
#include <cstdint>
#include <string>

namespace engine {
class Label;
}

// The counters of hearts, coins, crystals and emeralds. They count up to a gain once its reward has arrived, and show a
// loss at once.
class MainHUDMoney final : public MainHUDPart {
 public:
  void Awake() override;
  void Update() override;

  void Show();
  void Hide();
  void ForceUpdate();
  // Moves a counter one step towards `targetValue`, or all the way without `progress`. Returns its new value.
  static double UpdateQty(std::int32_t targetValue, double currentValue, bool progress, engine::Label* label);
  // Returns the number as text, from a million on in the form "1.23m".
  static std::string ConvertToM(double number);

  void PlayHeartFX() { PlayFX("RT/V/Heart/FX"); }
  void PlayCoinFX() { PlayFX("RT/V/Coin/FX"); }
  void PlayCrystalFX() { PlayFX("RT/V/Crystal/FX"); }
  void PlayEmeraldFX() { PlayFX("RT/V/Emerald/FX"); }

  // The counters of hearts and emeralds are both always visible, so these functions only set what IsHeartOn() returns.
  void ShowHeart() { heartActive = true; }
  void ShowEmerald() { heartActive = false; }
  void OnDragStart() { heartActive = !heartActive; }
  bool IsHeartOn() const { return heartActive; }
  void SwitchHeartAndEmerald() {}
  void RollHeartAndEmerald() {}

  SceneObject* GetHeartTarget() const { return Element("RT/V/Heart/Icon"); }
  SceneObject* GetCoinTarget() const { return Element("RT/V/Coin/Icon"); }
  SceneObject* GetCrystalTarget() const { return Element("RT/V/Crystal/Icon"); }
  SceneObject* GetEmeraldTarget() const { return Element("RT/V/Emerald/Icon"); }

 private:
  struct Counter {
    engine::Ref<SceneObject> view;
    engine::Ref<engine::Label> label;
    double current = 0;
  };

  void Count(bool progress);
  void PlayFX(std::string_view path);

  std::array<Counter, 4> counters;
  bool heartActive = true;
};
