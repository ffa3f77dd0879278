/*
 * Opens the guild screens in the Village. Many need no more than their ID, as a view or a pop-up.
 * Others go through their own Open with sample goods or the current prizes, and the two crop
 * widgets are shown at a plot that AtAPlot looks up.
 */
#include "game/data/events/ActivityData.h"
#include "game/ui/screens/guild/contests/ActivityAwardWidget.h"
#include "game/ui/screens/guild/contests/ActivityWidget.h"
#include "game/ui/screens/guild/leading/LRBuffWidget.h"
#include "game/ui/screens/guild/leading/TooltipGuildRaceItem.h"
#include "game/ui/screens/guild/records/IntegralListWidget.h"
#include "game/ui/screens/guild/stores/AssStorageItemSlot.h"
#include "game/ui/screens/guild/stores/AssociationStorageWidget.h"
#include "game/ui/screens/guild/stores/FetchWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/wire/Activity.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Passes the scene object of plot 30 along with the ID, since these widgets are shown for a
// certain plot and not on their own.
void AtAPlot(std::string_view id) {
  auto plot = FarmManager::Instance().Ctrls.Find(30);
  // Stops with a clear message when the plot is missing, because the next line goes through the
  // pointer.
  if (!plot) throw std::runtime_error("The plot is gone");
  WidgetManager::Instance().Show(id, plot->GetSceneObject());
}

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
    {"Association/AssociationStorageWidget", [](auto) { AssociationStorageWidget::Open(); }},
    {"Association/FetchWidget",
     [](auto) {
       // The widget is given one made-up item, so nothing has to lie in the guild's storage first.
       FetchWidget::Open(
           std::make_shared<AssStorageItemData>(20120, 0, "Stuff_Bread", 0, 1200, StorageType::Stuff, false));
     }},
    {"Association/GuildDonateRecord Widget", AsView},
    {"Association/IntegralListWidget", [](auto) { IntegralListWidget::Open(); }},
    {"Association/GuildCrop Seed Widget", AtAPlot},
    {"Association/GuildCrop Info Widget", AtAPlot},
    {"Association/Guild Other Water Info", AsView},
    {ActivityWidget::kID, [](auto) { ActivityWidget::Open(); }},
    {ActivityAwardWidget::kID,
     [](auto) {
       // The prizes are those of the current Association round, so the activity data must hold
       // such a round before this opener runs.
       auto round = DataManager::Instance().ActivityData->GetCurrRound(Kivra::ActivityType::Association);
       ActivityAwardWidget::Open(round->Rewards(), "Prizes");
     }},
};
const ScreenOpeners kGuildScreens(OpenedIn::Village, kGuild);

}  // namespace
