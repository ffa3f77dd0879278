/*
 * Opens the screens about people in the Village. One call, ShowAvatarInfo, serves both info
 * screens: the player's own ID leads to the first, the sandbox neighbour's to the second.
 */
#include "game/ui/screens/people/FriendRecommendWidget.h"
#include "game/ui/screens/people/FriendWidget.h"
#include "sandbox/Sandbox.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kPeople[] = {
    {"Friend Widget", [](auto) { FriendWidget::Open(); }},
    {"Friend Recommend Widget", [](auto) { FriendRecommendWidget::Open(true, FriendRecommendWidget::RECOMMEND_TAB); }},
    {"MySocialInfoWidget", [](auto) { Interface().ShowAvatarInfo(Me().ID); }},
    {"SocialInfo Widget", [](auto) { Interface().ShowAvatarInfo(Sandbox::kNeighbour); }},
};
const ScreenOpeners kPeopleScreens(OpenedIn::Village, kPeople);

}  // namespace
