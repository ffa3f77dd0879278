#include "game/ui/screens/guild/leading/LRBuffWidget.h"
#include "game/ui/screens/guild/leading/TooltipGuildRaceItem.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

const ScreenOpener kGuild[] = {
    {"Association/GuildMain Widget", AsView},
    {"Association/BuildAssociationWidget", AsView},
    {"Association/GuildCreateSucccess Widget", AsView},
    {"Association/GuildInfo Widget", AsView},
    {"Association/ApplyAssociationWidget", AsView},
    {"Association/Autojoin Widget", AsPopUp},
    {"Association/GuildManagerWidget", AsPopUp},
    {"Association/GuildAuth Manage Widget", AsView},
    {"GuildName Widget", AsPopUp},
    {"Association/Guild Other Widget", AsView},
    {"Association/LRBuffWidget", [](auto) { LRBuffWidget::Open(); }},
    {"Tooltip Guild Race Item",
     PopUpWith<TooltipGuildRaceItem>([](auto& tip) { tip.UpdateView(7, "The Lamplighters", tip.object); })},
    {"Pay Lock Widget", AsPopUp},
};
const ScreenOpeners kGuildScreens(OpenedIn::Village, kGuild);

}  // namespace
