#pragma once

#include "game/ui/screens/masters/MasterListWidget.h"
#include "game/ui/screens/masters/MasterSlotBase.h"

class ChooseWorkMasterData;
class ElfPetData;

// The lists from which a master is chosen for something, and their cards.

// Who is to work at a place: one of those who live in the work house.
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

// A list of all masters that dims what is behind it, and leaves that open when it closes.
class MasterChooserBase : public MasterListWidget {
 public:
  void OnUpdateView() override;
  void OnClickClose() override { Hide(); }

 private:
  void OnListChanged() override { UpdateView(); }
};

// Who is to move into the work house.
class MasterChooseWidget final : public MasterChooserBase {
 public:
  static constexpr std::string_view kID = "Master/MasterChooseWidget";
};

class MasterChooseSlot final : public MasterSlotBase {
 public:
  void OnClickSelected() override;
};

// Whom an elf is to follow.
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
