#pragma once

#include "game/world/play/TraitPropFX.h"

// Rolls a number, which the other players in town see too. The prop shows it with its touch clip or its touch sequence,
// whose conditions read "Dice", or with its rotor, for which the number is an angle.
class TraitPropFXDice final : public TraitPropFX {
 public:
  // Until it is rolled it shows the number of the day.
  void OnLoadPool() override;
  void Play() override;
  // False when the prop is still busy, or does not have that number.
  bool Play(int number);
  void Stop() override;
  static void SetDiceNumber(int number);

  int rangeMin = 0, rangeMax = 0;
  std::string simulateAnimEventOnLoad;  // the clip whose events show a number

 private:
  void SendToPeers(int number) const;
};
