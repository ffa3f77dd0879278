#pragma once

#include "game/ui/screens/masters/ContentSelectWidget.h"

#include <string_view>

class ChooseWorkMasterData;
class MasterInfo;

// Chooses the crop that a master sows, or the recipe that a master makes in a factory.
class MasterWorkContentSelectWidget final : public ContentSelectWidget {
 public:
  static constexpr std::string_view kID = "Master/MasterWorkContentSelectWidget";

  void OnSelectChanged(const Cell& cell) override;

  std::shared_ptr<ChooseWorkMasterData> chooseWorkData;

 private:
  std::vector<Cell> ListItems() const override;
  void FarmWorkItemAdd(std::vector<Cell>& items) const;
  void FactoryWorkItemAdd(std::vector<Cell>& items) const;
};

// Chooses the food for a master.
class MasterAddSupplyContentSelectWidget final : public ContentSelectWidget {
 public:
  static constexpr std::string_view kID = "Master/MasterAddSupplyContentSelectWidget";

  void InitData(std::shared_ptr<MasterInfo> hungry) { master = std::move(hungry); }
  void OnSelectChanged(const Cell& cell) override;

  std::shared_ptr<MasterInfo> master;

 private:
  std::vector<Cell> ListItems() const override;
};
