/*
 * Lets the player pick the elf that follows them or a master. Open() puts one shared choice record
 * into the list, and a click on a card goes through its cell data back to OnSelected(). That
 * stores the elf in the record and passes the same record on to the details.
 */
#include "game/ui/screens/pets/PetSelectFollowWidget.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/pets/PetDetailWidget.h"

static const engine::Declares<PetSelectFollowWidget, PetListWidget> declaredPetSelectFollowWidget(
    "PetSelectFollowWidget");
static const engine::Declares<PetSelectFollowSlot, PetSlotBase> declaredPetSelectFollowSlot("PetSelectFollowSlot");

void PetSelectFollowWidget::Open(std::shared_ptr<ElfPetData> follower, ElfPetFollowTarget followTarget,
                                 std::int64_t masterId) {
  auto choice = std::make_shared<ChooseFollowPetData>(std::move(follower), followTarget, masterId);
  UIManager::Instance().ChangeToGUIView<PetSelectFollowWidget>(
      [choice](PetSelectFollowWidget& list) { list.chooseFollowPetData = choice; });
}

std::shared_ptr<PetCellDataBase> PetSelectFollowWidget::NewCell() {
  return std::make_shared<PetSelectFollowSlotCellData>(this);
}

void PetSelectFollowWidget::OnEndExpand() {
  PetListWidget::OnEndExpand();
  // Shows the details of the elf that follows now, unless the player has already selected an elf or the list is
  // closing.
  bool isUndecided = chooseFollowPetData && !chooseFollowPetData->elfPet;
  // std::exchange() runs first and clears isFirst even if nothing is opened, so later expansions
  // don't bring up the details again. With no follower the target is nullptr, which OnSelected()
  // ignores.
  if (std::exchange(isFirst, false) && isUndecided) OnSelected(chooseFollowPetData->targetElfPet);
}

void PetSelectFollowWidget::OnSelected(std::shared_ptr<ElfPetData> pet) {
  if (!pet || !chooseFollowPetData || !IsExpanded()) return;
  chooseFollowPetData->elfPet = pet;
  PetDetailWidget::Open(pet, PetDetailWidget::State::SetFollow, chooseFollowPetData);
}

void PetSelectFollowSlot::OnClickSelected() {
  auto cell = std::dynamic_pointer_cast<PetSelectFollowSlotCellData>(data);
  if (cell && cell->widget) cell->widget->OnSelected(cell->ElfPet);
}
