/*
 * Opens the three mixer screens in the Village, all filled by the same function.
 */
#include "game/ui/screens/mixer/ArtifactMixerScreen.h"
#include "game/world/props/ArtifactMixer.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// One template serves three screens, which works as long as each accepts an ArtifactMixerScreen.
void OfTheMixer(ArtifactMixerScreen& screen) { screen.SetMixerData(ArtifactMixer::FindData()); }

const ScreenOpener kMixer[] = {
    {"ArtifactMixer Widget", ViewWith(OfTheMixer)},
    {"ArtifactMixer State Widget", ViewWith(OfTheMixer)},
    {"ArtifactMixer Reward Widget", ViewWith(OfTheMixer)},
};
const ScreenOpeners kMixerScreens(OpenedIn::Village, kMixer);

}  // namespace
