/*
 * Opens the pet screens in the Village. Two show the elf pet that Ember finds, one is reached by
 * touching a pet in the field, and the rest get sample numbers or flags.
 */
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/ui/screens/pets/PetFinishFactoryWidget.h"
#include "game/ui/screens/pets/PetItemCollectResultWidget.h"
#include "game/ui/screens/pets/PetItemCollectWidget.h"
#include "game/ui/screens/pets/PetPickResultWidget.h"
#include "game/ui/screens/pets/PetSelectFollowWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// The FieldPet opener names no number, so any active field pet will do, but without one it throws.
// The collect widget, in contrast, is told to show field pet 1.
const ScreenOpener kPets[] = {
    {"Pet Info Widget", ByTouching(IdentifierType::FieldPet)},
    {"Pet/PetListWidget", AsView},
    {"Pet/PetDetailWidget", [](auto) { PetDetailWidget::Open(Ember()); }},
    {"Pet/PetSelectFollowWidget", [](auto) { PetSelectFollowWidget::Open(Ember(), ElfPetFollowTarget::Player, 0); }},
    {"Pet Item Collect Widget",
     ViewWith<PetItemCollectWidget>([](auto& view) { view.PetID = {IdentifierType::FieldPet, 1}; })},
    {"Pet Item Collect Result Widget",
     ViewWith<PetItemCollectResultWidget>([](auto& view) { view.selectRefID = 52001; })},
    {"Pet Pick Result Widget", [](auto) { PetPickResultWidget::Draw(1); }},
    {"Pet Finish Factory Widget", ViewWith<PetFinishFactoryWidget>([](auto& view) { view.IsMyPet = true; })},
};
const ScreenOpeners kPetsScreens(OpenedIn::Village, kPets);

}  // namespace
