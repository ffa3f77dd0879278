/*
 * Registers the HUD tips that are opened as pop-ups in the village. The rows share one opener and
 * differ in nothing but the screen's name, so a further tip of this kind needs just another row.
 */
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kTips[] = {
    {"Hudtip Artifact Mixer", AsPopUp}, {"Hudtip Daily Gift", AsPopUp},
    {"Hudtip DayBox", AsPopUp},         {"Hudtip Emerald", AsPopUp},
    {"Hudtip Energy", AsPopUp},         {"Hudtip Field Point", AsPopUp},
    {"Hudtip Fish Feed", AsPopUp},      {"Hudtip Heart", AsPopUp},
    {"Hudtip Interior Point", AsPopUp}, {"Hudtip Lemur Game", AsPopUp},
    {"Hudtip Letter", AsPopUp},         {"Hudtip Package", AsPopUp},
    {"Hudtip Pet Care", AsPopUp},       {"Hudtip Prosperity Point", AsPopUp},
    {"Hudtip Tree Fertilize", AsPopUp}, {"Hudtip Watering", AsPopUp},
    {"Hudtip Specialty", AsPopUp},
};
const ScreenOpeners kTipsScreens(OpenedIn::Village, kTips);

}  // namespace
