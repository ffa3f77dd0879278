/*
 * Opens the news screens in the Village; the detail screen takes the first announcement, so the
 * player's list must not be empty.
 */
#include "game/ui/screens/news/AnnouncementDetailWidget.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kNews[] = {
    {"Announcement/AnnouncementWidget", AsPopUp},
    {AnnouncementDetailWidget::kID, [](auto) { AnnouncementDetailWidget::Open(Me().AnnouncementList.front()); }},
    {"Announce Widget", AsPopUp},
};
const ScreenOpeners kNewsScreens(OpenedIn::Village, kNews);

}  // namespace
