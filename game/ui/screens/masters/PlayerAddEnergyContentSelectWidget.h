/*
 * Supplies the selection list with foods that give energy, and lets a chosen one be eaten only
 * while energy is below the largest maximum in the design table.
 */
#pragma once

#include "game/ui/screens/masters/ContentSelectWidget.h"

// Offers food that gives the player energy.
class PlayerAddEnergyContentSelectWidget final : public ContentSelectWidget {
 public:
  static constexpr std::string_view kID = "PlayerAddEnergyContentSelectWidget";

  static std::int32_t GetMaxEnergy();

  void UpdateView(bool resetsPosition) { UpdateList(resetsPosition); }
  void SetPanelPos(float x, float y, float z);
  void OnSelectChanged(const Cell& cell) override;

 private:
  std::vector<Cell> ListItems() const override;
};
