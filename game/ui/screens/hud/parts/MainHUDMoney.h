#pragma once

#include "game/ui/screens/hud/parts/MainHUDPart.h"

#include <array>
#include <cstdint>
#include <string>

namespace engine {
class Label;
}

// The counters of hearts, coins, crystals and emeralds. They run up to a gain when its reward has landed, and drop at
// once.
class MainHUDMoney final : public MainHUDPart {
 public:
  void Awake() override;
  void Update() override;

  void Show();
  void Hide();
  void ForceUpdate();
  // One step of a counter. Gives what it shows now.
  static double UpdateQty(std::int32_t targetValue, double currentValue, bool progress, engine::Label* label);
  // From a million on as "1.23m".
  static std::string ConvertToM(double number);

  void PlayHeartFX() { PlayFX("RT/V/Heart/FX"); }
  void PlayCoinFX() { PlayFX("RT/V/Coin/FX"); }
  void PlayCrystalFX() { PlayFX("RT/V/Crystal/FX"); }
  void PlayEmeraldFX() { PlayFX("RT/V/Emerald/FX"); }

  // Which of the two was asked for last. Both have a place of their own, so nothing moves.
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
