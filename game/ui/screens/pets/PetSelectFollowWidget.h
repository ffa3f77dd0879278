#pragma once

#include "game/data/pets/ElfPetData.h"
#include "game/ui/screens/pets/PetListWidget.h"
#include "game/ui/screens/pets/PetSlotBase.h"

#include <cstdint>
#include <memory>
#include <utility>

// The player or master for whom an elf is being chosen, and the choice.
struct ChooseFollowPetData {
  ChooseFollowPetData(std::shared_ptr<ElfPetData> targetElfPet, ElfPetFollowTarget followTarget, std::int64_t masterId)
      : followTarget(followTarget), masterId(masterId), targetElfPet(std::move(targetElfPet)) {}

  ElfPetFollowTarget followTarget;
  std::int64_t masterId;                     // 0 for the player
  std::shared_ptr<ElfPetData> targetElfPet;  // elf that follows them now, or nullptr
  std::shared_ptr<ElfPetData> elfPet;        // elf that was selected last
};

// The list of elves from which the player chooses one for themselves or for a master.
class PetSelectFollowWidget final : public PetListWidget {
 public:
  static constexpr std::string_view kID = "Pet/PetSelectFollowWidget";

  // Opens the list. `follower` is the elf that follows the player or master now, or nullptr.
  static void Open(std::shared_ptr<ElfPetData> follower, ElfPetFollowTarget followTarget, std::int64_t masterId);
  void OnSelected(std::shared_ptr<ElfPetData> pet);

  void OnEndExpand() override;

  std::shared_ptr<ChooseFollowPetData> chooseFollowPetData;

 private:
  std::shared_ptr<PetCellDataBase> NewCell() override;

  bool isFirst = true;
};

struct PetSelectFollowSlotCellData final : PetCellDataBase {
  explicit PetSelectFollowSlotCellData(PetSelectFollowWidget* widget) : widget(widget) {}

  engine::Ref<PetSelectFollowWidget> widget;
};

class PetSelectFollowSlot final : public PetSlotBase {
 public:
  void OnClickSelected() override;
};
