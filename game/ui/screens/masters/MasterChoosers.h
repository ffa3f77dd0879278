#pragma once

#include "game/ui/screens/masters/MasterListWidget.h"
#include "game/ui/screens/masters/MasterSlotBase.h"

class ChooseWorkMasterData;
class ElfPetData;

// Lists from which the player chooses a master for some purpose, and the cards in these lists.

// Chooses the master who works at a place, from those who live in the work house.
class MasterChooseWorkWidget final : public MasterListWidget {
 public:
  static constexpr std::string_view kID = "Master/MasterChooseWorkWidget";

  void OnSelected(const std::shared_ptr<MasterInfo>& master);
  void OnEndExpand() override;

  std::shared_ptr<ChooseWorkMasterData> chooseWorkData;

 private:
  Masters GetMasters() const override;
  std::shared_ptr<MasterCellDataBase> MakeCell(std::shared_ptr<MasterInfo> master) override;
  void OnListChanged() override { UpdateView(); }

  bool isFirst = true;
};

struct MasterChooseWorkSlotCellData : MasterCellDataBase {
  MasterChooseWorkSlotCellData(std::shared_ptr<MasterInfo> info, MasterChooseWorkWidget* widget)
      : MasterCellDataBase(std::move(info)), widget(widget) {}

  engine::Ref<MasterChooseWorkWidget> widget;
};

class MasterChooseWorkSlot final : public MasterSlotBase {
 public:
  void OnClickSelected() override;
};

// Base of the lists that show all masters over another screen. A list dims that screen, which stays open when the list
// closes.
class MasterChooserBase : public MasterListWidget {
 public:
  void OnUpdateView() override;
  void OnClickClose() override { Hide(); }

 private:
  void OnListChanged() override { UpdateView(); }
};

// Chooses the master who moves into the work house.
class MasterChooseWidget final : public MasterChooserBase {
 public:
  static constexpr std::string_view kID = "Master/MasterChooseWidget";
};

class MasterChooseSlot final : public MasterSlotBase {
 public:
  void OnClickSelected() override;
};

// Chooses the master whom an elf follows.
class MasterChooseElfWidget final : public MasterChooserBase {
 public:
  static constexpr std::string_view kID = "Master/MasterChooseElfWidget";

  void OnBeginShrink() override;

  std::shared_ptr<ElfPetData> elfPet;
};

class MasterChooseElfSlot final : public MasterSlotBase {
 public:
  void OnClickSelected() override;
};
