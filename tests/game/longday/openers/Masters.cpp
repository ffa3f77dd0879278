/*
 * Opens the screens about masters in the Village. Those that choose work share the job built by
 * WorkOnAPlot, and several others show the master or pet that Marigold and Ember look up. The
 * lookups sit inside the openers, so they run when a screen is opened and not when the table is
 * built.
 */
#include "game/interaction/placement/UIStateFarmRangeSelect.h"
#include "game/ui/screens/masters/ChooseWorkMasterData.h"
#include "game/ui/screens/masters/MasterChoosers.h"
#include "game/ui/screens/masters/MasterContentChoosers.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterHiringWidget.h"
#include "game/ui/screens/masters/MasterWorkBagContentWidget.h"
#include "game/ui/screens/masters/PlayerAddEnergyContentSelectWidget.h"
#include "game/ui/screens/pets/PetDetailWidget.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/FarmManager.h"
#include "schema/wire/Master.h"
#include "tests/game/longday/openers/Openers.h"

namespace {

// Returns a new job of kind Farm at each call, for plot 1 and master 1. Marigold is master 2, so
// the screens with a job show another master than those that use her.
std::shared_ptr<ChooseWorkMasterData> WorkOnAPlot() {
  auto job =
      std::make_shared<ChooseWorkMasterData>(FarmManager::Instance().Ctrls.Find(1), nullptr, Kivra::WorkKind::Farm);
  job->master = Me().MasterData->Find(1);
  return job;
}

const ScreenOpener kMasters[] = {
    {"Master/FarmRangeSelectWidget",
     [](auto) {
       // The state needs its plot at construction, so it is made here; InState would fix its
       // arguments while the table is being built, before the plot can be looked up.
       Interface().ChangeState(std::make_shared<UIStateFarmRangeSelect>(FarmManager::Instance().Ctrls.Find(1)));
     }},
    {"Master/MasterListWidget", AsView},
    {"Master/MasterDetailWidget", [](auto) { MasterDetailWidget::Open(Marigold()); }},
    {"Master/MasterHiringWidget", [](auto) { MasterHiringWidget::OpenToHire(); }},
    {"Master/MasterWorkHouseWidget", AsView},
    {"Master/MasterChooseWidget", AsPopUp},
    {"Master/MasterChooseWorkWidget",
     ViewWith<MasterChooseWorkWidget>([](auto& list) { list.chooseWorkData = WorkOnAPlot(); })},
    {"Master/MasterChooseElfWidget", ViewWith<MasterChooseElfWidget>([](auto& list) {
       list.elfPet = Ember();
       PetDetailWidget::IsHideMater = true;  // the elf's own screen sets this, too
     })},
    {"Master/MasterWorkContentSelectWidget",
     PopUpWith<MasterWorkContentSelectWidget>([](auto& choice) { choice.chooseWorkData = WorkOnAPlot(); })},
    {"Master/MasterAddSupplyContentSelectWidget",
     PopUpWith<MasterAddSupplyContentSelectWidget>([](auto& choice) { choice.InitData(Marigold()); })},
    {"Master/MasterStartWorkPayTimesTipsWidget", AsPopUp},
    {"Master/MasterWorkBagWidget", AsView},
    {"Master/MasterWorkBagContentWidget",
     PopUpWith<MasterWorkBagContentWidget>([](auto& bag) { bag.master = Marigold(); })},
    {"PlayerAddEnergyContentSelectWidget",
     PopUpWith<PlayerAddEnergyContentSelectWidget>([](auto& choice) { choice.SetPanelPos(-394, 262, 0); })},
};
const ScreenOpeners kMastersScreens(OpenedIn::Village, kMasters);

}  // namespace
