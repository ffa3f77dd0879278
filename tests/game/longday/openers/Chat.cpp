#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kChat[] = {
    {"Chat Widget", AsPopUp},
};
const ScreenOpeners kChatScreens(OpenedIn::Village, kChat);

}  // namespace
