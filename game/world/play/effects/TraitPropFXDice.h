#pragma once

#include "game/world/play/TraitPropFX.h"

// Rolls a number, which the other players in town see too. The prop shows the number with its touch clip or its touch
// sequence, whose conditions read the variable "Dice", or with its rotor, which turns to the number as an angle.
class TraitPropFXDice final : public TraitPropFX {
 public:
  // Sets the first number, which depends on the day of the month.
  void OnLoadPool() override;
  void Play() override;
  // Returns false if the prop is still busy or does not have that number.
  bool Play(int number);
  void Stop() override;
  static void SetDiceNumber(int number);

  int rangeMin = 0, rangeMax = 0;
  std::string simulateAnimEventOnLoad;  // the clip whose events show the first number

 private:
  void SendToPeers(int number) const;
};
