/*
 * Draws a master's card and keeps it up to date. UpdateData() stores the record; Follow()
 * subscribes to its changes and calls OnUpdateData(), which redraws the whole card, restarts the
 * live picture and the hire countdown, and sets the flag that lets Update() move the work bar. An
 * inactive card just stores its data, and OnEnable() catches up later. Cells are reused for other
 * masters, so whatever runs for the former one is stopped before the new one is shown.
 */
#include "game/ui/screens/masters/MasterSlotBase.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/people/MasterData.h"
#include "game/foundation/ServerTime.h"
#include "game/services/PackingManager.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterHiringUtilities.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "schema/wire/Master.h"

static const engine::Declares<MasterListSlotControls> declaredMasterListSlotControls(
    "MasterListSlotControls", [](auto& type) {
      type.Field("icon", &MasterListSlotControls::icon);
      type.Field("workIcon", &MasterListSlotControls::workIcon);
      type.Field("masterName", &MasterListSlotControls::masterName);
      type.Field("level", &MasterListSlotControls::level);
      type.Field("DurationText", &MasterListSlotControls::DurationText);
      type.Field("quality", &MasterListSlotControls::quality);
      type.Field("attr", &MasterListSlotControls::attr);
      type.Field("frame", &MasterListSlotControls::frame);
      type.Field("workProgress", &MasterListSlotControls::workProgress);
      type.Field("noWorkHouseTips", &MasterListSlotControls::noWorkHouseTips);
      type.Field("noSupplyTips", &MasterListSlotControls::noSupplyTips);
      type.Field("noNoneWorkBagTips", &MasterListSlotControls::noNoneWorkBagTips);
      type.Field("sellingTips", &MasterListSlotControls::sellingTips);
      type.Field("DurationGo", &MasterListSlotControls::DurationGo);
      type.Field("isShowNoWorkHouseTips", &MasterListSlotControls::isShowNoWorkHouseTips);
      type.Field("minSupplyLimit", &MasterListSlotControls::minSupplyLimit);
    });
static const engine::Declares<MasterSlotBase> declaredMasterSlotBase("MasterSlotBase", [](auto& type) {
  type.Field("controls", &MasterSlotBase::controls);
  type.Operation("OnClickSelected", &MasterSlotBase::OnClickSelected);
});

void MasterSlotBase::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // The cast gives nullptr for an empty cell or another type of data; OnUpdateData() then stops
  // the picture and the countdown.
  data = std::dynamic_pointer_cast<MasterCellDataBase>(cellData);
  if (object->IsActive()) Follow();
}

void MasterSlotBase::Follow() {
  // Ends the subscription to the former master first. Otherwise its changes would still redraw
  // this card.
  subscribe.Clear();
  // Skips the first notification, because the call below draws the present state anyway.
  if (data && data->info) data->info->ChangedAt.Skip(1).Subscribe([this] { OnUpdateData(); }).EndWith(subscribe);
  OnUpdateData();
}

void MasterSlotBase::OnDisable() {
  subscribe.Clear();
  if (controls) UIManager::Instance().StopMasterLookView(controls->icon.Get());
}

void MasterSlotBase::OnUpdateData() {
  // Cleared before the early return, because Update() reads the work record without a check while
  // this flag is set.
  isWorkProgressUpdate = false;
  if (!data || !data->info) {
    // The countdown of the former master would otherwise go on writing to the label.
    controls->StopAllRoutines();
    return UIManager::Instance().StopMasterLookView(controls->icon.Get());
  }
  const MasterInfo& master = *data->info;
  int rarity = master.Data->Rarity();
  if (controls->masterName) controls->masterName->text = GUIUtil::ConvertQualityColorName(master.Name(), rarity);
  if (controls->quality) controls->quality->spriteName = GUIUtil::GetMasterQualitySpriteName(rarity);
  controls->level->text = std::to_string(master.Level());
  controls->attr->spriteName = GUIUtil::GetElementSpriteName(static_cast<int>(master.Data->Element()));
  controls->frame->spriteName = GUIUtil::GetMasterQualityFrame(rarity);
  SetIcon();

  isWorkProgressUpdate = master.IsWorking();
  controls->workProgress->object->SetActive(isWorkProgressUpdate);
  if (isWorkProgressUpdate) {
    controls->workIcon->texture =
        MasterData::GetWorkIconTexture(master.WorkInfo()->WorkKind(), master.WorkInfo()->WorkTarget());
  }
  ShowTips(master);
  StartCountDownDuration();
}

void MasterSlotBase::ShowTips(const MasterInfo& master) const {
  // Compares by multiplication, which needs no division and so allows a maximum of 0. With a limit
  // of 10 percent and a maximum of 120, the border is 1200: a supply of 11 gives 1100 and is
  // tired, 12 gives 1200 and is not. The 64-bit factors prevent an overflow.
  bool isTired =
      std::int64_t{master.Supply()} * 100 < std::int64_t{controls->minSupplyLimit} * MasterScreens::MaxSupplyOf(master);
  bool rests = !master.IsWorking(), hasGoods = !master.WorkBag().empty();
  auto show = [](const engine::Ref<engine::SceneObject>& tip, bool isSo) {
    if (tip) tip->SetActive(isSo);
  };
  // The first three marks exclude one another, in the order tired, goods, idle, and none of them
  // shows during work. The mark for a sale is independent of them.
  show(controls->noSupplyTips, rests && isTired);
  show(controls->noNoneWorkBagTips, rests && !isTired && hasGoods);
  show(controls->noWorkHouseTips,
       rests && !isTired && !hasGoods && master.InWorkHouse() && controls->isShowNoWorkHouseTips);
  show(controls->sellingTips, PackingManager::Instance().IsSelling(PackType::Master, master.MasterID()));
}

void MasterSlotBase::SetIcon() {
  UIManager::Instance().StopMasterLookView(controls->icon.Get());
  // Must come before the next line, which dereferences the appearance.
  data->info->UpdateAppearence();
  UIManager::Instance().StartMasterLookView(controls->icon.Get(), *data->info->Appearence, false);
}

void MasterSlotBase::StartCountDownDuration() {
  // Each redraw comes through here, so the old countdown ends before a new one starts; otherwise
  // several would write to the same label.
  controls->StopAllRoutines();
  bool isHired = data->info->Data->masterType() == Kivra::MasterType::MasterHire;
  controls->DurationGo->SetActive(isHired);
  // Starts no routine while the controls are inactive. The next OnEnable() comes back here through
  // Follow().
  if (!isHired || !controls->object->IsActive()) return;
  controls->StartRoutine(MasterHiringUtilities::CountDownDurationAsync(data->info->Data, controls->DurationText, ""));
}

void MasterSlotBase::Update() {
  if (!isWorkProgressUpdate) return;
  const auto& work = *data->info->WorkInfo();
  // The bar shows the time that is left, so it runs from full to empty: 15 minutes left of a job
  // of one hour give 0.25. A job without length gives 0 instead of a division by zero.
  double whole = (work.EndTime() - work.StartTime()).TotalSeconds(),
         left = (work.EndTime() - ServerNow()).TotalSeconds();
  controls->workProgress->SetValue(whole > 0 ? static_cast<float>(left / whole) : 0);
}

void MasterSlotBase::OnClickSelected() {
  if (data && data->info) MasterDetailWidget::Open(data->info);
}
