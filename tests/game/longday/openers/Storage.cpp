/*
 * Registers the openers of three storage screens in the village; the notice about full storage is
 * raised for the barn.
 */
#include "schema/design/Stuff.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kStorage[] = {
    {"Storage Widget", AsView},
    {"Storage Full Widget", [](auto) { Interface().StorageFull(Kivra::Blueprint::StuffType::Barn); }},
    {"ExpiredStuffWidget", AsView},
};
const ScreenOpeners kStorageScreens(OpenedIn::Village, kStorage);

}  // namespace
