/*
 * Handles what happens when the player touches a master in one of three lists. The list for a job
 * and the list for the work house lead to the detail screen, while the list for an elf sends the
 * follow request itself. The job list needs chooseWorkData and the elf list needs elfPet; a touch
 * has no effect until these are set on the widget.
 */
#include "game/ui/screens/masters/MasterChoosers.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"
#include "game/data/DataManager.h"
#include "game/data/people/MasterData.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/net/requests/PetRequests.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/masters/ChooseWorkMasterData.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/pets/PetDetailWidget.h"

#include <utility>

static const engine::Declares<MasterChooseWorkWidget, MasterListWidget> declaredMasterChooseWorkWidget(
    "MasterChooseWorkWidget");
static const engine::Declares<MasterChooseWidget, MasterListWidget> declaredMasterChooseWidget("MasterChooseWidget");
static const engine::Declares<MasterChooseElfWidget, MasterListWidget> declaredMasterChooseElfWidget(
    "MasterChooseElfWidget");
static const engine::Declares<MasterChooseWorkSlot, MasterSlotBase> declaredMasterChooseWorkSlot(
    "MasterChooseWorkSlot");
static const engine::Declares<MasterChooseSlot, MasterSlotBase> declaredMasterChooseSlot("MasterChooseSlot");
static const engine::Declares<MasterChooseElfSlot, MasterSlotBase> declaredMasterChooseElfSlot("MasterChooseElfSlot");

MasterListWidget::Masters MasterChooseWorkWidget::GetMasters() const {
  return MasterScreens::Masters().FindMastersInWorkHouse();
}

std::shared_ptr<MasterCellDataBase> MasterChooseWorkWidget::MakeCell(std::shared_ptr<MasterInfo> master) {
  return std::make_shared<MasterChooseWorkSlotCellData>(std::move(master), this);
}

// Opens the details of the master who already has the job. The exchange clears isFirst at the
// first expansion even if the other conditions fail, so this happens at most once for a widget
// object.
void MasterChooseWorkWidget::OnEndExpand() {
  // Checks IsExpanded(), because the player may have closed the list while it slid in.
  if (std::exchange(isFirst, false) && chooseWorkData && IsExpanded()) {
    OnSelected(MasterScreens::Current(chooseWorkData->targetWorkingMaster));
  }
}

void MasterChooseWorkWidget::OnSelected(const std::shared_ptr<MasterInfo>& master) {
  if (!master || !chooseWorkData) return;
  auto working = MasterScreens::Current(chooseWorkData->targetWorkingMaster);
  // While the present master is at work, no other can take the place. The same master passes, so
  // its details can still be opened; the comparison is by pointer, not by ID.
  if (working && working->IsWorking() && working != master) return MasterScreens::Hint("Master_ChooseWorkWorkingTips");
  // The detail screen receives this same job object, so the choice is written into it before the
  // screen opens.
  chooseWorkData->master = master;
  MasterDetailWidget::Open(master, MasterDetailWidget::State::SetWork, chooseWorkData);
}

void MasterChooseWorkSlot::OnClickSelected() {
  auto cell = std::dynamic_pointer_cast<MasterChooseWorkSlotCellData>(data);
  if (cell && cell->widget) cell->widget->OnSelected(cell->info);
}

void MasterChooserBase::OnUpdateView() {
  UseBackscreen(GetComponent<engine::Panel>(), {}, true);
  MasterListWidget::OnUpdateView();
}

void MasterChooseSlot::OnClickSelected() {
  if (data && data->info) MasterDetailWidget::Open(data->info, MasterDetailWidget::State::SetInWorkHouse);
}

// Also closes the elf's screen, which opens over this list when the elf has got its master.
void MasterChooseElfWidget::OnBeginShrink() {
  MasterChooserBase::OnBeginShrink();
  WidgetManager::Instance().Hide(PetDetailWidget::kID);
}

// The card holds no link to its list and looks the chooser up, because the elf is stored there.
// The check of the master comes before the question, so the player isn't asked about a change that
// would then be refused.
void MasterChooseElfSlot::OnClickSelected() {
  auto* chooser = WidgetManager::Instance().Get<MasterChooseElfWidget>();
  if (!data || !data->info || !chooser || !chooser->elfPet) return;
  std::int64_t masterId = data->info->MasterID();
  if (!PackingManager::Instance().CheckNFTCanUse(PackType::Master, masterId)) return;

  // Holds the elf, the ID and the reference to the card by value, because the question may be
  // answered after this function has returned.
  auto send = [elf = chooser->elfPet, masterId, row = engine::Ref(object)] {
    NetworkHelper::SendElfPetFollowReq(elf->ElfID(), ElfPetFollowTarget::Master, masterId)->OnSuccess(row, [elf] {
      PetDetailWidget::Open(elf);
    });
  };
  bool hasElf = Me().GetElfPetByFollowTarget(ElfPetFollowTarget::Master, masterId) != nullptr;
  // A master who already has an elf leads to a question first; otherwise the request goes out at
  // once.
  hasElf ? MasterScreens::Ask("ElfPet_SetFollowButHaveFollowTips", send) : send();
}
