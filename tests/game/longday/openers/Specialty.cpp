/*
 * Registers how three specialty screens are opened in the village, each as a view that is given
 * maker number 1 to show.
 */
#include "game/ui/screens/specialty/SpecialtyWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

void OfTheMaker(SpecialtyScreen& screen) { screen.specialtyMakerNo = 1; }

const ScreenOpener kSpecialty[] = {
    {"Specialty Widget", ViewWith(OfTheMaker)},
    {"Specialty LevelUp Widget", ViewWith(OfTheMaker)},
    {"Specialty GradeUp Widget", ViewWith(OfTheMaker)},
};
const ScreenOpeners kSpecialtyScreens(OpenedIn::Village, kSpecialty);

}  // namespace
