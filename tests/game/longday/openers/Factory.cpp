/*
 * Registers the village screens for factories, each opened in another way: by a touch, as a view,
 * and as a pop-up whose question is filled in here.
 */
#include "game/ui/screens/factory/FactoryFunctionConfirm.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kFactory[] = {
    {"Factory Widget", ByTouching(IdentifierType::Factory)},
    {"Factory Function Widget", AsView},
    {"Factory Function Confirm", PopUpWith<FactoryFunctionConfirm>([](auto& question) {
       question.SetConfirmInfo(FACTORY_FUNCTION_TYPE::Skin, 10122, false);
     })},
};
const ScreenOpeners kFactoryScreens(OpenedIn::Village, kFactory);

}  // namespace
